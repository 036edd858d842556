#include "level/visitors/StaffWorker.h"

#include "engine/content/Content.h"
#include "engine/render/ModelReference.h"
#include "engine/tasks/Loop.h"
#include "game/base/RandomHelper.h"
#include "level/Manager.h"
#include "level/PlayEffect.h"
#include "sound/SoundsManager.h"

COMPONENT(StaffWorker)

using enum EquipmentBonusTypes;
using enum InteractionType;

static double Own(EquipmentBonusTypes type) { return StaffDataStorage::Get().GetBonus(type); }

static bool IsTriggered(EquipmentBonusTypes chance) {
  return Own(chance) > 0 && RandomHelper::IsChanceTriggered(Own(chance) * 100);
}

ModelInstance StaffWorker::Look() const {
  auto look = Content::Get().Load<ModelReference>(StaffDataStorage::Get().Prefab());
  return look ? look->Make(ModelLibrary::Get()) : Worker::Look();
}

void StaffWorker::StartWork(double seconds, const Spot& way) {
  exit = way;
  StartRoutine(WorkTimer(seconds));
}

Routine<> StaffWorker::WorkTimer(double seconds) {
  co_await Seconds(seconds);
  hasActiveTime = false;
  if (manager->IsFree(*this)) EndWork();
}

void StaffWorker::EndWork() {
  manager->RemoveWorker(*this);
  TryStopChill();
  StartRoutine(Leave());
}

Routine<> StaffWorker::Leave() {
  co_await WalkTo(exit);
  PlayEffect("dust", *Owner().Parent(), Owner().Position());
  SoundsManager::Get().PlayOneShotFX(AudioClips::OPEN_BOX);
  Owner().Destroy();
}

// The player's clothes help him too, except by chance: there only his own luck counts.
double StaffWorker::GetSpeedBonus() const {
  return Worker::GetSpeedBonus() + Own(WorkersSpeedUp) +
         Own(Can(InteractAsCook) ? CookerSpeedup : WaiterSpeedup);
}
double StaffWorker::GetEquipmentBonusValue() const {
  return Worker::GetEquipmentBonusValue() + Own(CookingSpeedup) +
         Own(Can(InteractAsCook) ? CookerCookingSpeedup : WaiterCookingSpeedup);
}
bool StaffWorker::IsInstantCook() const { return IsTriggered(InstantlyCookingChance); }
double StaffWorker::GetRevenueFactor() { return IsTriggered(PerfectDishWorkerChance) ? MakePerfect() : 0; }
