// Rows that replace those of the game tables, or join them: what a remote configuration or a trial of
// another balance changes.
#pragma once
#include "game/SettingsStorage.h"
#include "game/benches/BenchRewardStorage.h"
#include "game/benches/BenchStorage.h"
#include "game/chests/ChestStorage.h"
#include "game/chests/ThreeChestStorage.h"
#include "game/clothes/EquipmentBonusStorage.h"
#include "game/clothes/EquipmentGradeStorage.h"
#include "game/clothes/EquipmentStorage.h"
#include "game/conditions/FeaturesDisablingStorage.h"
#include "game/conditions/NeedStorage.h"
#include "game/conditions/SmartActivatorStorage.h"
#include "game/days/MarathonPoolStorage.h"
#include "game/days/MarathonStorage.h"
#include "game/days/ThreeDaysRewardDataStorage.h"
#include "game/days/WheelOfFortuneStorage.h"
#include "game/events/EventScheduleStorage.h"
#include "game/events/SecondaryEventStorage.h"
#include "game/events/progress/ProgressEventInvestorStorage.h"
#include "game/events/progress/ProgressEventManagerStorage.h"
#include "game/events/progress/ProgressEventStorage.h"
#include "game/money/CurrencyStorage.h"
#include "game/money/TokenStorage.h"
#include "game/quests/ActionStorage.h"
#include "game/quests/QuestPoolStorage.h"
#include "game/quests/QuestStorage.h"
#include "game/relics/RelicStorage.h"
#include "game/restaurants/CityStorage.h"
#include "game/restaurants/LevelProgressAwardsStorage.h"
#include "game/restaurants/LevelStorage.h"
#include "game/restaurants/UpgradeStorage.h"
#include "game/rewards/ShopKitStorage.h"
#include "game/shop/MoneyBoxStorage.h"
#include "game/shop/ShopEventStorage.h"
#include "game/shop/ShopOfferStorage.h"
#include "game/shop/ShopSlotDataStorage.h"
#include "game/shop/ShopTabDataStorage.h"
#include "game/skins/StaffSkinsStorage.h"
#include "game/texts/InfoStorage.h"
#include "game/texts/LocalizationStorage.h"
#include "game/texts/PushNotificationsStorage.h"
#include "game/visitors/InvestorDataStorage.h"
#include "game/visitors/StaffDataStorage.h"

struct RemoteConfigStoragesUpdateWrapper {
  std::string file;           // a document that comes with the game and stands for this one
  int value = 0;              // of the trial it belongs to; 0: none
  std::vector<int> versions;  // builds it is for; none: all

  std::vector<BenchData> benchStorage;
  std::vector<CurrencyData> currencyStorage;
  std::vector<LevelData> levelStorage;
  std::vector<UpgradeData> upgradeStorage;
  std::vector<LocalizationData> localizationStorage;
  std::vector<SettingsData> settingsStorage;
  std::vector<RelicData> relicStorage;
  std::vector<EquipmentData> equipmentStorage;
  std::vector<EquipmentGradeData> equipmentGradeStorage;
  std::vector<EquipmentBonusData> equipmentBonusStorage;
  std::vector<ChestData> chestStorage;
  std::vector<CityData> cityStorage;
  std::vector<ShopTabData> shopTabDataStorage;
  std::vector<ShopSlotData> shopSlotDataStorage;
  std::vector<ShopKitData> shopKitStorage;
  std::vector<EventScheduleData> eventScheduleStorage;
  std::vector<ActionQuestData> actionQuestStorage;
  std::vector<ActionData> actionStorage;
  std::vector<MoneyBoxData> moneyBoxStorage;
  std::vector<TokenData> tokenStorage;
  std::vector<ShopOfferData> shopOfferStorage;
  std::vector<WheelOfFortuneSettings> wheelOfFortuneStorage;
  std::vector<PushNotificationsSettings> pushNotificationsStorage;
  std::vector<NeedData> needStorage;
  std::vector<SmartActivatorData> smartActivatorStorage;
  std::vector<InvestorData> investorDataStorage;
  std::vector<StaffData> staffDataStorage;
  std::vector<ThreeChestData> threeChestStorage;
  std::vector<MarathonData> marathonStorage;
  std::vector<MarathonPoolData> marathonPoolStorage;
  std::vector<LevelProgressAwardData> levelProgressAwardsStorage;
  std::vector<QuestPoolData> questPoolStorage;
  std::vector<QuestData> questStorage;
  std::vector<StaffSkinData> staffSkinStorage;
  std::vector<InfoData> infoStorage;
  std::vector<FeaturesDisablingData> featuresDisablingStorage;
  std::vector<ShopEventData> shopEventData;
  std::vector<ShopEventSchedulerData> shopEventSchedulerData;
  std::vector<SecondaryEventData> animalStorage;
  std::vector<SecondaryEventScheduleData> secondaryEventsScheduleStorage;
  std::vector<ThreeDaysRewardData> threeDaysRewardData;
  std::vector<ProgressEventManagerConfig> progressEventManagerData;
  std::vector<ProgressEventInvestorData> progressEventInvestorData;
  std::vector<ProgressEventConfig> progressEventData;
  std::vector<BenchRewardData> benchRewardData;
  std::vector<BenchRewardPoolData> benchRewardPoolData;
  FIELDS(file, value, versions, benchStorage, currencyStorage, levelStorage, upgradeStorage,
         localizationStorage, settingsStorage, relicStorage, equipmentStorage, equipmentGradeStorage,
         equipmentBonusStorage, chestStorage, cityStorage, shopTabDataStorage, shopSlotDataStorage,
         shopKitStorage, eventScheduleStorage, actionQuestStorage, actionStorage, moneyBoxStorage,
         tokenStorage, shopOfferStorage, wheelOfFortuneStorage, pushNotificationsStorage, needStorage,
         smartActivatorStorage, investorDataStorage, staffDataStorage, threeChestStorage, marathonStorage,
         marathonPoolStorage, levelProgressAwardsStorage, questPoolStorage, questStorage, staffSkinStorage,
         infoStorage, featuresDisablingStorage, shopEventData, shopEventSchedulerData, animalStorage,
         secondaryEventsScheduleStorage, threeDaysRewardData, progressEventManagerData,
         progressEventInvestorData, progressEventData, benchRewardData, benchRewardPoolData)
};
