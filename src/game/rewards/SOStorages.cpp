#include "game/rewards/SOStorages.h"

#include <algorithm>

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "engine/content/Document.h"
#include "game/restaurants/EventScheduleController.h"
#include "game/restaurants/RunningLevel.h"

namespace {

template <class E>
std::string NameOrNumber(E value) {
  auto name = NameOf(value);
  return name.empty() ? std::to_string(int(value)) : std::string(name);
}

// The first entry whose field has that value, or null.
template <class T, class V>
const T* Find(const std::vector<T>& entries, V T::* field, V value) {
  auto found = std::ranges::find(entries, value, field);
  return found == entries.end() ? nullptr : &*found;
}

SpriteRef LoadSprite(const std::string& name) { return Content::Get().Load<Sprite>(name); }

}  // namespace

void CurrencyRewardViewStorage::Init() {
  for (auto& vo : DefaultColors) vo.IconSprite = LoadSprite(vo.iconSpriteName);
  for (auto& event : EventsColors) {
    for (auto& vo : event.colorVo) vo.IconSprite = LoadSprite(vo.iconSpriteName);
  }
}

const CurrencyRewardColorVo* RewardViewStorage::GetDefaultCurrency(CurrencyType currencyType) const {
  auto* vo =
      Find(currencyRewardViewStorage.DefaultColors, &CurrencyRewardColorVo::currencyType, currencyType);
  if (!vo) {
    Log::Warning("[ RewardViewStorage ] Unable to find currency color vo for type: {}",
                 NameOrNumber(currencyType));
  }
  return vo;
}

const CurrencyRewardColorVo& RewardViewStorage::GetCurrencyVo(CurrencyType currencyType,
                                                              EEventType eventType) const {
  if (eventType == EEventType::None && LevelIsInEventState::IsInEvent()) {
    eventType = EventScheduleController::Get().CurrentEventType();
  }
  for (auto& event : currencyRewardViewStorage.EventsColors) {
    if (event.eventType != eventType) continue;
    if (auto* vo = Find(event.colorVo, &CurrencyRewardColorVo::currencyType, currencyType)) return *vo;
  }
  if (auto* vo = GetDefaultCurrency(currencyType)) return *vo;
  auto* hard =
      Find(currencyRewardViewStorage.DefaultColors, &CurrencyRewardColorVo::currencyType, CurrencyType::Hard);
  if (!hard) throw std::out_of_range("[ RewardViewStorage ] There is no entry for hard currency");
  return *hard;
}

SpriteRef RewardViewStorage::GetBoosterIcon(EBoosterType type) const {
  if (auto* vo = Find(boosterIconVos, &BoosterIconVo::type, type)) return LoadSprite(vo->iconSpriteName);
  Log::Warning("[ RewardViewStorage ] Unable to find booster icon for type: {}", NameOrNumber(type));
  return nullptr;
}

void RewardViewStorage::GetTokenNameAndDescription(int& nameId, int& descriptionId) const {
  nameId = descriptionId = 0;
  if (!LevelIsInEventState::IsInEvent()) return;
  auto eventType = EventScheduleController::Get().CurrentEventType();
  for (auto& event : currencyRewardViewStorage.EventsColors) {
    if (event.eventType != eventType) continue;
    nameId = event.tokenNameLocalizationId;
    descriptionId = event.tokenDescriptionLocalizationId;
  }
}

const ProgressEventManagerViewVo* ProgressEventManagerViewStorage::GetById(int managerId) const {
  auto* vo = Find(vos, &ProgressEventManagerViewVo::id, managerId);
  if (!vo)
    Log::Error("[ ProgressEventManagerViewStorage ] Unable to find manager card vo by id: {}", managerId);
  return vo;
}

const ProgressEventManagerRareVo* ProgressEventManagerViewStorage::GetColorByRare(ERareType rareType) const {
  auto* vo = Find(colorVos, &ProgressEventManagerRareVo::rareType, rareType);
  if (!vo) {
    Log::Error("[ ProgressEventManagerViewStorage ] Unable to find manager color vo by rare: {}",
               NameOrNumber(rareType));
  }
  return vo;
}

const ProgressEventInvestorViewVo& ProgressEventInvestorViewStorage::GetById(int investorId) const {
  if (auto* vo = Find(vos, &ProgressEventInvestorViewVo::id, investorId)) return *vo;
  throw std::out_of_range("[ ProgressEventInvestorViewStorage ] Unable to find investor view vo by id: " +
                          std::to_string(investorId));
}

const ProgressEventChestViewVo& ProgressEventChestViewStorage::GetViewByStage(int stage) const {
  if (auto* vo = Find(vos, &ProgressEventChestViewVo::stage, stage)) return *vo;
  Log::Warning(
      "[ ProgressEventChestViewStorage ] Unable to find progress event chest view by stage: {}. Check "
      "settings!",
      stage);
  return GetLastView();
}

namespace {

struct LoadedStorages {
  bool isAsked = false;
  std::unique_ptr<SOStorages> storages;
};

}  // namespace

Task<> SOStorages::Init() {
  auto& loaded = Run::Get<LoadedStorages>();
  if (loaded.isAsked) co_return;
  loaded.isAsked = true;
  auto document = co_await Content::Get().LoadAsync<Document>("SOStorages");
  if (!document) throw std::runtime_error("SOStorages can't be loaded");
  loaded.storages = std::make_unique<SOStorages>(FromJson<SOStorages>(document->text));
  loaded.storages->rewardViewStorage.Init();
}

const SOStorages* SOStorages::Get() { return Run::Get<LoadedStorages>().storages.get(); }
