#include "settings/SettingsSocialPanel.h"

#include "engine/device/Browser.h"
#include "engine/ui/CentreOf.h"
#include "game/base/ServerTime.h"
#include "game/base/SettingsStorage.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "storage/DBHelper.h"

COMPONENT(SettingsSocialPanel)

struct SettingsSocialPanel::Page {
  Ref<Button> button;
  Ref<Element> rewardPanel;
  Ref<Text> rewardText;
  const char* placement;
  std::string link;
  bool (PlayerUserStorage::*isVisited)();
  void (PlayerUserStorage::*setVisited)();
};

void SettingsSocialPanel::OnCreate() {
  using Player = PlayerUserStorage;
  auto& settings = SettingsStorage::Get();
  Configure({instagramButton, instagramRewardPanel, instagramRewardText, "instagramVisiting",
             settings.GetInstagramLink(), &Player::IsInstagramVisited, &Player::SetInstagramVisited});
  Configure({facebookButton, facebookRewardPanel, facebookRewardText, "facebookVisiting",
             settings.GetFacebookLink(), &Player::IsFacebookVisited, &Player::SetFacebookVisited});
  Configure({discordButton, discordRewardPanel, discordRewardText, "discordVisiting",
             settings.GetDiscordLink(), &Player::IsDiscordVisited, &Player::SetDiscordVisited});
  Utility::OnTimeDiffServerSet().Subscribe(
      this, [this] { withheld.FlyToHud(_animationStartPosition); });  // the player has come back
}

void SettingsSocialPanel::Configure(const Page& page) {
  page.rewardPanel->SetActive(!(PlayerUserStorage::Get().*page.isVisited)());
  page.rewardText->SetText(std::to_string(SettingsStorage::Get().GetSocialVisitingHardReward()));
  page.button->clicked.Subscribe(this, [this, page] { Visit(page); });
}

void SettingsSocialPanel::Visit(const Page& page) {
  auto& player = PlayerUserStorage::Get();
  if (!(player.*page.isVisited)()) {
    DBHelper::AllOrNothing([&] {
      Reward(*page.rewardPanel, page.placement);
      (player.*page.setVisited)();
    });
  }
  Browser::Get().Open(page.link);
}

void SettingsSocialPanel::Reward(Element& badge, const char* placement) {
  const int count = SettingsStorage::Get().GetSocialVisitingHardReward();
  PlayerHelper::Get().AddMoney(CurrencyType::Hard, count, placement);
  withheld.Add(CurrencyType::Hard, count);
  _animationStartPosition = CentreOf(badge);
  Tween(this).Scale(badge, 0, .3f, Ease::InBack).Call([badge = Ref(&badge)] { badge->SetActive(false); });
}

// On a desktop the game may never have been covered.
void SettingsSocialPanel::OnDestroy() { withheld.FlyToHud(_animationStartPosition); }
