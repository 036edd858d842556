#include "game/conditions/SmartActivatorHelper.h"

#include "engine/base/Lists.h"
#include "game/base/ServerTime.h"
#include "game/benches/BenchUserStorage.h"
#include "game/boosts/BoostUserStorage.h"
#include "game/events/ActionController.h"
#include "game/events/progress/ProgressEventManagerUserStorage.h"
#include "game/money/PlayerHelper.h"
#include "game/player/ActiveTutorial.h"
#include "game/player/FeaturesDisablingStorage.h"
#include "game/player/PlayerUserStorage.h"
#include "game/player/TutorialUserDataStorage.h"
#include "game/restaurants/EventScheduleController.h"
#include "game/restaurants/UpgradeUserStorage.h"
#include "game/shop/Shop.h"
#include "game/shop/ShopSlotDataStorage.h"
#include "game/shop/ShopSlotUserDataStorage.h"

namespace {

bool IsTimePassed(int slotId) {
  auto* slot = ShopSlotDataStorage::Get().GetObjectByID(slotId);
  int activated = ShopSlotUserDataStorage::Get().GetDataOrCreateNew(slotId, true)->activatedTime;
  if (!slot || activated == 0) return false;
  return activated == ShopSlotUserData::kOver || int64_t(activated) + slot->lifetime < Utility::GetUnixTime();
}

bool IsBenchInstalled(int benchId) {
  auto* bench = BenchUserStorage::Get().GetDataOrCreateNew(benchId, false);
  return bench && bench->Level > 0;
}

bool IsUpgradeBought(int upgradeId) {
  auto* upgrade = UpgradeUserStorage::Get().GetDataOrCreateNew(upgradeId, false);
  return upgrade && upgrade->opened;
}

// Whether the condition holds, without regard to the opposite being wanted. None: it fails either way.
std::optional<bool> Holds(const NeedData& need) {
  auto& events = EventScheduleController::Get();
  int id = need.value1;
  switch (need.type) {
    case NeedType::UserReachedLevel:
      return PlayerHelper::Get().LvlReached(id);
    case NeedType::SlotHaveBought:
      return ShopSlotUserDataStorage::Get().GetDataOrCreateNew(id, true)->buyCount > need.value2;
    case NeedType::EventIsActive:
      return events.CurrentEvent() && events.CurrentEvent()->cityNom == id;
    case NeedType::QuestIsDoneOrInProgress:
      return ActionController::Get().IsQuestCompleted(id);
    case NeedType::TimePassed:
      return IsTimePassed(id);
    case NeedType::IsInStoryMod:
      return events.IsStoryMod();
    case NeedType::IsBenchPlaced:
      return id == 0 || IsBenchInstalled(id);
    case NeedType::HasUpgrade:
      return id == 0 || IsUpgradeBought(id);
    case NeedType::CityPassed:  // city 0 counts as wanted
      return id == 0 ? !need.isValueFalse : Contains(PlayerUserStorage::Get().GetData().cityPassed, id);
    case NeedType::SlotIsActive:
      return ShopSlots::Get().CheckSlotActivation(id);
    case NeedType::BenchReachedLevel: {
      auto* bench = BenchUserStorage::Get().GetDataOrCreateNew(id, false);
      return bench ? std::optional(bench->Level >= need.value2) : std::nullopt;
    }
    case NeedType::AdTicketsAvailable:
      return PlayerUserStorage::Get().IsTicketsAvailable();
    case NeedType::IsItemXpSystemAvailable:
      return FeaturesDisablingStorage::IsItemsXpSystemAvailable(false);
    case NeedType::PlayerHaveX4Boost:
      return BoostUserStorage::Get().IsX4Active();
    case NeedType::IsInProgressEvent:
      return events.IsProgressEvent();
    case NeedType::TutorialCompletedOrInProgress: {
      bool isCompleted = TutorialUserDataStorage::Get().IsStepComplete(Lesson{id});
      bool isActive = ActiveTutorial::Get().id == Lesson{id};
      // The opposite is a step that is not completed, or not in progress.
      return need.isValueFalse ? isCompleted && isActive : isCompleted || isActive;
    }
    case NeedType::ManagerHaveLevel:
      return ProgressEventManagerUserStorage::Get().GetById(id)->Level() >= need.value2;
  }
  throw std::invalid_argument("Need " + std::to_string(need.id) + " has an unknown type");
}

}  // namespace

bool SmartActivatorHelper::CheckNeed(int needId) {
  auto& need = NeedStorage::Get().ExistingRow(needId);
  auto holds = Holds(need);
  return holds && *holds != need.isValueFalse;
}

bool SmartActivatorHelper::CheckSmartActivator(int smartActivatorId) {
  return CheckSmartActivator(SmartActivatorStorage::Get().ExistingRow(smartActivatorId));
}
bool SmartActivatorHelper::CheckSmartActivator(const SmartActivatorData& data) {
  auto decides = [&](bool holds) { return holds == data.useOrLogic; };  // the others needn't be asked
  auto activator = [&](int id) { return decides(CheckSmartActivator(id)); };
  auto need = [&](int id) { return decides(CheckNeed(id)); };
  bool isDecided =
      std::ranges::any_of(data.smartActivatorIds, activator) || std::ranges::any_of(data.needIds, need);
  return isDecided == data.useOrLogic;
}
