#include "advertising/AdButton.h"

#include "advertising/AdManager.h"
#include "engine/input/Touchable.h"
#include "engine/tasks/Loop.h"
#include "engine/ui/Text.h"
#include "game/base/ServerTime.h"
#include "game/player/PlayerUserStorage.h"
#include "game/restaurants/EventScheduleController.h"
#include "game/texts/Localization.h"
#include "sound/SoundsManager.h"

COMPONENT(AdButton)

static constexpr double kClickPause = 1;  // seconds

static std::string PlacementOf(AdType type) {
  using enum AdType;
  switch (type) {
    case AFKWindow:
      return "afk_window_ad";
    case BoostWindow:
      return "speed_up_boost_ad";
    case AdBoost:
      return "revenue_boost_ad";
    case FreeChest:
      return "free_chest_ad";
    case Banner:
      return "banner_ad";
    case StaffAd:
      return "staff_ad";
    case InvestorAd:
      return "investor_ad";
    case FirstTableHard:
      return "first_table_hard_ad";
    case DishOfTheDaySkipCoolDown:
      return "dish_of_day_skip_cooldown";
    case StaffSkins:
      return "staff_skins";
    case WheelOfFortune:
      return "wheel_of_fortune_ad";
    case Marathon:
      return "marathon_ad";
    case SecondaryEventWindow:
      return "secondary_event_window";
    case Upgrade:
      return "upgrade";
    case ProgressEventInvestor:
      return "ProgressEventInvestor";
    case BattlePass:
      return "BPWindowPurchase";
    case LimitedCountAd:
    case BoostWindowStoryMod:
      break;
  }
  return "";
}

void AdButton::Init(Component* newOwner, std::function<void()> action, bool freeStateButton) {
  owner = newOwner->weak_from_this();
  onRewardAction = std::move(action);
  isFree = freeStateButton;
  terms.reset();
  UpdateView();
}

void AdButton::Init(Component* newOwner, std::function<void()> action, Terms newTerms) {
  const int watched = newTerms.currentWatchCount, most = newTerms.maxWatchCount;
  const int shown = newTerms.showWatchCountReversed ? watched : most - watched;
  for (auto& text : {watchCount, watchCountSkip})
    if (text) text->SetText(most > 0 ? std::to_string(shown) + "/" + std::to_string(most) : "");
  owner = newOwner->weak_from_this();
  onRewardAction = std::move(action);
  isFree = false;
  terms = std::move(newTerms);
  UpdateView();
}

void AdButton::OnEnable() {
  StartRoutine([](AdButton* self) -> Routine<> {
    for (;; co_await Seconds(1)) {
      if (self->IsInitialized()) self->UpdateView();
    }
  }(this));
}

std::string AdButton::Placement() const {
  return terms && !terms->placement.empty() ? terms->placement : PlacementOf(type);
}

AdCooldownUserData AdButton::Pause() const {
  AdCooldownUserData pause;
  if (terms) {
    pause.CurrentWatchCount = terms->currentWatchCount;
    pause.MaxWatchCount = terms->maxWatchCount;
    pause.endTime = terms->endTime;
    return pause;
  }
  const bool isStory = type == AdType::BoostWindow && EventScheduleController::Get().IsStoryMod();
  const AdType place = isStory ? AdType::BoostWindowStoryMod : type;
  auto* record = AdCooldownUserStorage::Get().GetDataOrCreateNew(int(place), false);
  return record ? *record : pause;
}

bool AdButton::IsFree() const { return canFreeShowOnes ? Pause().endTime == 0 : isFree; }

Ref<Element> AdButton::ChooseState() const {
  auto& player = PlayerUserStorage::Get();
  const bool isOffered = terms ? !terms->onForceDisabledClickAction : type != AdType::LimitedCountAd;
  if (!isOffered || !player.IsInited()) return unavailableState;
  if (!player.IsAdSkipped() && IsFree()) return freeState;
  const auto pause = Pause();
  if (pause.MaxWatchCount > 0 && pause.CurrentWatchCount >= pause.MaxWatchCount) return unavailableState;
  if (Utility::GetUnixTime() < pause.endTime) return cooldownState;
  if (player.IsAdSkipped()) return skipState;
  return AdManager::Get().adIsAvailable() ? availableState : unavailableState;
}

void AdButton::UpdateView() {
  const auto shown = ChooseState();
  for (auto& state : {availableState, unavailableState, cooldownState, freeState, skipState})
    state->SetActive(state == shown);
  if (watchCountSkip && watchCountSkip->GetText().empty()) watchCountSkip->Owner().SetActive(false);
  const bool isResting = shown == unavailableState || shown == cooldownState;
  if (back) back->SetSprite(isResting ? restingSprite : activeSprite);
  if (shown == cooldownState)
    cooldown->SetText(Utility::GetMinSecTime(Pause().endTime - Utility::GetUnixTime()));
}

void AdButton::Click() {
  SoundsManager::Get().PlayWithCooldownUI(AudioClips::BUY, 1);
  const auto state = ChooseState();
  if (clickIsUnavailable || state == cooldownState || state == unavailableState) {
    if (terms && terms->onForceDisabledClickAction) terms->onForceDisabledClickAction();
    return;
  }
  if (state != skipState) Touchable::Of(Owner()).Rest(kClickPause);
  Earn().Forget();
}

// The reward may come a moment after the advertisement. A tap meanwhile wants no second one.
Task<> AdButton::Earn() {
  const auto keptOwner = owner.lock();
  const auto giveReward = onRewardAction;
  if (!keptOwner || std::exchange(isEarning, true)) co_return;
  AtEnd end([this] { isEarning = false; });
  if (IsFree()) {
    giveReward();
  } else if (!co_await AdManager::Get().Watch(Placement(), giveReward)) {
    co_return;
  }
  if (IsAlive()) UpdateView();
}
