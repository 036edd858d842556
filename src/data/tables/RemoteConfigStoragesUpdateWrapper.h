// Rows that replace those of the game tables, or join them: what a remote configuration or a trial of
// another balance changes.
#pragma once
#include "data/tables/ActionStorage.h"
#include "data/tables/BenchRewardStorage.h"
#include "data/tables/BenchStorage.h"
#include "data/tables/ChestStorage.h"
#include "data/tables/CityStorage.h"
#include "data/tables/CurrencyStorage.h"
#include "data/tables/EquipmentBonusStorage.h"
#include "data/tables/EquipmentGradeStorage.h"
#include "data/tables/EquipmentStorage.h"
#include "data/tables/EventScheduleStorage.h"
#include "data/tables/FeaturesDisablingStorage.h"
#include "data/tables/InfoStorage.h"
#include "data/tables/InvestorDataStorage.h"
#include "data/tables/LevelProgressAwardsStorage.h"
#include "data/tables/LevelStorage.h"
#include "data/tables/LocalizationStorage.h"
#include "data/tables/MarathonPoolStorage.h"
#include "data/tables/MarathonStorage.h"
#include "data/tables/MoneyBoxStorage.h"
#include "data/tables/NeedStorage.h"
#include "data/tables/ProgressEventInvestorStorage.h"
#include "data/tables/ProgressEventManagerStorage.h"
#include "data/tables/ProgressEventStorage.h"
#include "data/tables/PushNotificationsStorage.h"
#include "data/tables/QuestPoolStorage.h"
#include "data/tables/QuestStorage.h"
#include "data/tables/RelicStorage.h"
#include "data/tables/SecondaryEventStorage.h"
#include "data/tables/SettingsStorage.h"
#include "data/tables/ShopEventStorage.h"
#include "data/tables/ShopKitStorage.h"
#include "data/tables/ShopOfferStorage.h"
#include "data/tables/ShopSlotDataStorage.h"
#include "data/tables/ShopTabDataStorage.h"
#include "data/tables/SmartActivatorStorage.h"
#include "data/tables/StaffDataStorage.h"
#include "data/tables/StaffSkinsStorage.h"
#include "data/tables/ThreeChestStorage.h"
#include "data/tables/ThreeDaysRewardDataStorage.h"
#include "data/tables/TokenStorage.h"
#include "data/tables/UpgradeStorage.h"
#include "data/tables/WheelOfFortuneStorage.h"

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
