#include "game/RemoteConfigStoragesUpdateWrapper.h"

namespace {

template <class S, class T>
void Update(const std::vector<T>& rows) {
  for (auto& row : rows) S::Get().UpdateItemByRemoteConfig(row);
}

}  // namespace

void StoragesMap::UpdateStorages(const RemoteConfigStoragesUpdateWrapper& document) {
  Update<BenchStorage>(document.benchStorage);
  Update<CurrencyStorage>(document.currencyStorage);
  Update<LevelStorage>(document.levelStorage);
  Update<UpgradeStorage>(document.upgradeStorage);
  Update<LocalizationStorage>(document.localizationStorage);
  Update<SettingsStorage>(document.settingsStorage);
  Update<RelicStorage>(document.relicStorage);
  Update<EquipmentStorage>(document.equipmentStorage);
  Update<EquipmentGradeStorage>(document.equipmentGradeStorage);
  Update<EquipmentBonusStorage>(document.equipmentBonusStorage);
  Update<ChestStorage>(document.chestStorage);
  Update<CityStorage>(document.cityStorage);
  Update<ShopTabDataStorage>(document.shopTabDataStorage);
  Update<ShopSlotDataStorage>(document.shopSlotDataStorage);
  Update<ShopKitStorage>(document.shopKitStorage);
  Update<EventScheduleStorage>(document.eventScheduleStorage);
  Update<ActionQuestStorage>(document.actionQuestStorage);
  Update<ActionStorage>(document.actionStorage);
  Update<MoneyBoxStorage>(document.moneyBoxStorage);
  Update<TokenStorage>(document.tokenStorage);
  Update<ShopOfferStorage>(document.shopOfferStorage);
  Update<WheelOfFortuneStorage>(document.wheelOfFortuneStorage);
  Update<PushNotificationsStorage>(document.pushNotificationsStorage);
  Update<NeedStorage>(document.needStorage);
  Update<SmartActivatorStorage>(document.smartActivatorStorage);
  Update<InvestorDataStorage>(document.investorDataStorage);
  Update<StaffDataStorage>(document.staffDataStorage);
  Update<ThreeChestStorage>(document.threeChestStorage);
  Update<MarathonStorage>(document.marathonStorage);
  Update<MarathonPoolStorage>(document.marathonPoolStorage);
  Update<LevelProgressAwardsStorage>(document.levelProgressAwardsStorage);
  Update<QuestPoolStorage>(document.questPoolStorage);
  Update<QuestStorage>(document.questStorage);
  Update<StaffSkinsStorage>(document.staffSkinStorage);
  Update<InfoStorage>(document.infoStorage);
  Update<FeaturesDisablingStorage>(document.featuresDisablingStorage);
  Update<SecondaryEventStorage>(document.animalStorage);
  Update<SecondaryEventsScheduleStorage>(document.secondaryEventsScheduleStorage);
  Update<ThreeDaysRewardDataStorage>(document.threeDaysRewardData);
  Update<ShopEventStorage>(document.shopEventData);
  Update<ShopEventSchedulerStorage>(document.shopEventSchedulerData);
  Update<ProgressEventManagerStorage>(document.progressEventManagerData);
  Update<ProgressEventInvestorStorage>(document.progressEventInvestorData);
  Update<ProgressEventStorage>(document.progressEventData);
  Update<BenchRewardStorage>(document.benchRewardData);
  Update<BenchRewardPoolStorage>(document.benchRewardPoolData);
}
