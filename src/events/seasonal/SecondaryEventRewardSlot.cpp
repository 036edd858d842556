#include "events/seasonal/SecondaryEventRewardSlot.h"

#include "engine/ui/Templates.h"
#include "events/seasonal/ASecondaryEventWindow.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "modules/content_management/LocalContentTools.h"

COMPONENT(SecondaryEventRewardButtons)
COMPONENT(SecondaryEventProgressRewardSlot)
COMPONENT(SecondaryEventGiftRewardSlot)

using Obstacle = FillingEvent::Obstacle;

// The way to get it

void SecondaryEventRewardButtons::Init(ASecondaryEventWindow& owner, const SecondaryEventRewardData& shown) {
  window = &owner;
  reward = &shown;
  auto* slot = reward->shopSlotId ? ShopSlotDataStorage::Get().GetObjectByID(reward->shopSlotId) : nullptr;
  bool isForGems = !slot && reward->slotType == ShopSlotType::Hard;
  bool isForVideo =
      !slot && reward->slotType == ShopSlotType::Advertising && !PlayerUserStorage::Get().IsAdSkipped();
  bool isForCash = reward->slotType == ShopSlotType::Inapp || slot;
  shopBuyButton->Owner().SetActive(slot);
  hardButton->SetActive(isForGems);
  adButton->Owner().SetActive(isForVideo);
  claimButton->Owner().SetActive(!isForCash && !isForGems && !isForVideo);

  bool isOpen = window->Event().ObstacleTo(*reward) == Obstacle::None;
  if (slot) {
    shopBuyButton->Init(*slot);
    if (!isOpen) shopBuyButton->SetInactiveState(showsLock);
  }
  hardPrice->SetText(std::to_string(reward->price));
  hardBack->SetSprite(isOpen ? hardSprite : inactiveSprite);
  if (isForVideo) InitAdButton(isOpen);
  InitClaimButton(isOpen);
}

void SecondaryEventRewardButtons::InitClaimButton(bool isOpen) {
  auto claim = [this] { window->Claim(*reward); };
  if (reward->slotType == ShopSlotType::Free && reward->price > 0) {
    claimButton->InitWithCount(claim, reward->price);
    claimPriceIcon->SetSprite(window->Event().Data().secondaryEventTokenIcon);
  } else {
    claimButton->Init(claim);
  }
  if (isOpen) return;
  bool needsLevel = window->Event().ObstacleTo(*reward) == Obstacle::Level;
  bool isLocked = showsLock && needsLevel;
  claimButton->SetInactiveState(isLocked, !needsLevel);
  if (isLocked && reward->price == 0) claimText->SetActive(false);  // the lock says enough
  claimButton->SetOnInactiveClick([this] { window->TellMissing(*reward); });
}

// The video may end after the window has gone.
void SecondaryEventRewardButtons::InitAdButton(bool isOpen) {
  auto claim = [owner = window, event = window->Event(), shown = reward] {
    if (owner) {
      owner->Claim(*shown);
    } else {
      event.Claim(*shown);
    }
  };
  AdButton::Terms terms{.maxWatchCount = 1, .showWatchCountReversed = true};
  if (!isOpen) terms.onForceDisabledClickAction = [this] { window->TellMissing(*reward); };
  adButton->Init(&*window, claim, terms);
}

void SecondaryEventRewardButtons::BuyWithHard() {
  bool isOpen = window->Event().ObstacleTo(*reward) == Obstacle::None;
  isOpen ? window->Claim(*reward) : window->TellMissing(*reward);
}
void SecondaryEventRewardButtons::BuySlot() {
  bool isOpen = window->Event().ObstacleTo(*reward) == Obstacle::None;
  isOpen ? window->Buy(*reward) : window->TellMissing(*reward);
}

// The prize

const FillingEvent& SecondaryEventRewardSlot::Event() const { return window->Event(); }

void SecondaryEventRewardSlot::Init(ASecondaryEventWindow& owner, const SecondaryEventRewardData& shown) {
  window = &owner;
  reward = &shown;
  ShowContents(Event().Contents(shown));
  UpdateUI();
}

SecondaryEventRewardSlot::State SecondaryEventRewardSlot::GetState() const {
  if (Event().IsClaimed(*reward)) return State::Claimed;
  auto obstacle = Event().ObstacleTo(*reward);
  return obstacle == Obstacle::None || obstacle == Obstacle::Tokens ? State::Active : State::Inactive;
}

void SecondaryEventRewardSlot::UpdateUI() {
  auto state = GetState();
  _inActiveState->SetActive(state == State::Inactive);
  _activeState->SetActive(state == State::Active);
  _claimedState->SetActive(state == State::Claimed);
  auto& data = Event().Data();
  bool isReached = Event().Record().level >= reward->Level();
  auto& icon = isReached ? data.levelIconEnabled : data.levelIconDisabled;
  levelIcon->SetSprite(LocalContentTools::Get().GetSpriteSync(&*window, icon));
  activeMask->SetActive(isReached);
  levelText->SetText(std::to_string(reward->Level()));
  levelText->colour = isReached ? enabledLevelTextColor : disabledLevelTextColor;
  buttons->Owner().SetActive(state != State::Claimed);
  if (state != State::Claimed) buttons->Init(*window, *reward);
}

void SecondaryEventProgressRewardSlot::ShowContents(const std::vector<RewardRef>& contents) {
  for (auto& content : contents) {
    auto* view =
        Templates::Get().Create<SecondaryEventProgressRewardView>(rewardViewPrefab, *rewardsContainer);
    if (view) view->Init(content);
  }
}

void SecondaryEventProgressRewardSlot::UpdateUI() {
  SecondaryEventRewardSlot::UpdateUI();
  auto state = GetState();
  rewardsContainer->SetActive(state != State::Claimed);
  if (std::exchange(_previousState, state).value_or(state) != state) stateAnimator->SetTrigger("Change");
}

void SecondaryEventGiftRewardSlot::ShowContents(const std::vector<RewardRef>& contents) {
  if (!contents.empty()) rewardView->Init(contents.front());
}

bool SecondaryEventGiftRewardSlot::CanBePaid() const {
  if (reward->shopSlotId || Event().ObstacleTo(*reward) != Obstacle::None) return false;
  if (reward->slotType == ShopSlotType::Hard)
    return PlayerHelper::Get().CanBuy(CurrencyType::Hard, reward->price);
  return reward->slotType == ShopSlotType::Free || PlayerUserStorage::Get().IsAdSkipped();
}

void SecondaryEventGiftRewardSlot::UpdateUI() {
  SecondaryEventRewardSlot::UpdateUI();
  auto state = GetState();
  rewardGroup->alpha = state == State::Active ? 1 : .5f;
  pin->SetActive(state == State::Active && CanBePaid());
}
