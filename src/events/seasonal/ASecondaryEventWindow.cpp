#include "events/seasonal/ASecondaryEventWindow.h"

#include "app/Ticker.h"
#include "engine/base/Time.h"
#include "engine/input/Touches.h"
#include "engine/tasks/Loop.h"
#include "game/texts/Localization.h"
#include "shop/ShopController.h"
#include "sound/SoundsManager.h"

COMPONENT(SecondaryEventWindowRewardAnimations)

using Utility::Translate;

static constexpr double kMoment = 3;  // seconds

static Routine<> HideLater(Ref<Element> element) {
  co_await Seconds(kMoment);
  element->SetActive(false);
}

void SecondaryEventWindowRewardAnimations::ShowRewardsAnimations(const std::vector<RewardRef>& rewards) {
  StopRoutines();
  Owner().SetActive(!rewards.empty());
  for (size_t i = 0; i < _rewardAnimations.size(); ++i) {
    auto& view = *_rewardAnimations[i];
    view.Owner().SetActive(i < rewards.size());
    if (i < rewards.size()) view.Init(rewards[i]);
  }
  SoundsManager::Get().PlayOneShotUI(AudioClips::Event_HomlessCat_GetReward);
  StartRoutine(HideLater(&ElementOf(*this)));
}

void ASecondaryEventWindow::PreInit() {
  BaseWindow::PreInit();
  event->MarkBought();
  Ticker::OnTick().Subscribe(this, [this] {
    if (event->SecondsToClaimEnd() <= 0) return Hide();
    Tick();
  });
  Touches::Get().changed.Subscribe(this, [this](const Touch& touch) {
    bool isWhatBroughtIt = hintTime == Time::Now();
    if (touch.phase == Touch::Began && !isWhatBroughtIt) hintPanel->SetActive(false);
  });
}

void ASecondaryEventWindow::OnBecomeTopWindowAgain() {
  BaseWindow::OnBecomeTopWindowAgain();
  UpdateUI();
}

// It may have gone while an advertisement or a purchase was under way.
void ASecondaryEventWindow::ShowClaimed(Ref<ASecondaryEventWindow> window, const FillingEvent& event,
                                        const SecondaryEventRewardData& reward) {
  if (!window || window->IsHiding()) return;
  window->UpdateUI();
  window->RewardAnimations->ShowRewardsAnimations(event.Contents(reward));
}

void ASecondaryEventWindow::Claim(const SecondaryEventRewardData& reward) {
  if (event->Claim(reward)) ShowClaimed(this, *event, reward);
}

void ASecondaryEventWindow::Buy(const SecondaryEventRewardData& reward) {
  auto* slot = ShopSlotDataStorage::Get().GetObjectByID(reward.shopSlotId);
  if (!slot) return;
  auto take = [window = Ref(this), event = *event, &reward] {
    event.MarkBought();
    ShowClaimed(window, event, reward);
  };
  ShopController::Get().BuyShopItem(*slot, take, event->Placement(reward));
}

void ASecondaryEventWindow::TellMissing(const SecondaryEventRewardData& reward) {
  constexpr int kLevels = 1296, kPreviousFirst = 9245;
  switch (event->ObstacleTo(reward)) {
    case FillingEvent::Obstacle::Level:
      return ShowHint(Translate(kLevels, {std::to_string(reward.Level() - event->Record().level)}));
    case FillingEvent::Obstacle::PreviousReward:
      return ShowHint(Translate(kPreviousFirst));
    case FillingEvent::Obstacle::Tokens:
      return ShowHint(Translate(event->Data().needMoreTokenTitleTextLocalizationId),
                      Translate(event->Data().needMoreTokenDescriptionTextLocalizationId));
    case FillingEvent::Obstacle::None:
      return;
  }
}

void ASecondaryEventWindow::ShowHint(const std::string& title, const std::string& text) {
  hidingHint.Stop();
  hintTime = Time::Now();
  hintTitle->SetText(title);
  hintText->SetText(text);
  hintText->Owner().SetActive(!text.empty());
  hintPanel->SetActive(true);
  hidingHint = StartRoutine(HideLater(hintPanel));
  SoundsManager::Get().PlayOneShotUI(AudioClips::CLOTHES_IMPROVE_WARNING);
}
