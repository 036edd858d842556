#include "game/money/CurrencyStorage.h"

#include "engine/content/Content.h"
#include "game/restaurants/EventScheduleController.h"

namespace {

EventScheduleController& Schedule() { return EventScheduleController::Get(); }

// What the running event says about its token, where it says something.
template <class V>
const V& ForEventToken(CurrencyType type, bool isEventAsked, V EventScheduleData::* ofEvent, const V& usual) {
  auto* event = type == CurrencyType::EventToken && isEventAsked ? Schedule().CurrentEvent() : nullptr;
  return event && event->*ofEvent != V() ? event->*ofEvent : usual;
}

}  // namespace

CurrencyStorage& CurrencyStorage::Get() { return Run::Get<CurrencyStorage>(); }

SpriteRef CurrencyStorage::GetSpriteByType(CurrencyType type) const {
  return Content::Get().Load<Sprite>(SpriteKey(type));
}
Task<SpriteRef> CurrencyStorage::GetSpriteByTypeAsync(CurrencyType type) const {
  return Content::Get().LoadAsync<Sprite>(SpriteKey(type));
}
const std::string& CurrencyStorage::SpriteKey(CurrencyType type) const {
  bool isProgressEvent = Schedule().IsProgressEvent();
  return ForEventToken(type, isProgressEvent, &EventScheduleData::eventTokenIconPath, Row(type).image);
}
const std::string& CurrencyStorage::GetSpritePathByID(CurrencyType type) const {
  return ForEventToken(type, true, &EventScheduleData::eventTokenIconPath, Row(type).image);
}
SpriteRef CurrencyStorage::GetRewardSpriteByID(CurrencyType type) const {
  return Content::Get().Load<Sprite>(ForEventToken(
      type, Schedule().IsStoryMod(), &EventScheduleData::eventTokenIconPath, Row(type).rewardImage));
}
const std::string& CurrencyStorage::GetTipsPrefabByID(CurrencyType type) const {
  return ForEventToken(type, Schedule().IsStoryMod(), &EventScheduleData::eventTokenPrefabPath,
                       Row(type).prefab);
}
int CurrencyStorage::GetBackgroundColorById(CurrencyType type) const {
  return ForEventToken(type, Schedule().IsStoryMod(), &EventScheduleData::backgroundColor,
                       Row(type).backgroundColor);
}
int CurrencyStorage::GetBackgroundCageColorById(CurrencyType type) const {
  return ForEventToken(type, Schedule().IsStoryMod(), &EventScheduleData::backgroundCageColor,
                       Row(type).backgroundCageColor);
}
