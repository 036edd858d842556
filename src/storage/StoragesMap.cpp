#include "storage/StoragesMap.h"

#include <unordered_map>

namespace {

using Paths = std::unordered_map<std::string_view, std::string>;

const Paths deployMap{
    {"BenchData", "Data/Tables/Bench_Info"},
    {"CurrencyData", "Data/Tables/CurrencyInfo"},
    {"LevelData", "Data/Tables/Level"},
    {"UpgradeData", "Data/Tables/Upgrades"},
    {"LocalizationData", "Data/Tables/Localizations"},
    {"SettingsData", "Data/Tables/Settings"},
    {"RelicData", "Data/Tables/RelicInfo"},
    {"EquipmentData", "Data/Tables/EquipmentInfo"},
    {"EquipmentGradeData", "Data/Tables/EquipmentGradeInfo"},
    {"EquipmentBonusData", "Data/Tables/EquipmentBonusInfo"},
    {"ChestData", "Data/Tables/ChestData"},
    {"CityData", "Data/Tables/CityData"},
    {"ShopTabData", "Data/Tables/ShopTab"},
    {"ShopSlotData", "Data/Tables/ShopSlot"},
    {"ShopKitData", "Data/Tables/ShopKits"},
    {"EventScheduleData", "Data/Tables/EventScheduleData"},
    {"ActionQuestData", "Data/Tables/ActionQuestData"},
    {"ActionData", "Data/Tables/ActionData"},
    {"MoneyBoxData", "Data/Tables/MoneyBoxData"},
    {"TokenData", "Data/Tables/TokenData"},
    {"ShopOfferData", "Data/Tables/ShopOfferData"},
    {"WheelOfFortuneSettings", "Data/Tables/WheelOfFortuneSettings"},
    {"PushNotificationsSettings", "Data/Tables/PushNotificationsSettings"},
    {"NeedData", "Data/Tables/NeedData"},
    {"SmartActivatorData", "Data/Tables/SmartActivatorData"},
    {"InvestorData", "Data/Tables/InvestorData"},
    {"StaffData", "Data/Tables/StaffData"},
    {"ThreeChestData", "Data/Tables/ThreeChestData"},
    {"MarathonData", "Data/Tables/MarathonData"},
    {"MarathonPoolData", "Data/Tables/MarathonPoolData"},
    {"LevelProgressAwardData", "Data/Tables/LevelProgressAwardsData"},
    {"QuestPoolData", "Data/Tables/QuestPoolData"},
    {"QuestData", "Data/Tables/QuestData"},
    {"StaffSkinData", "Data/Tables/StaffSkinsData"},
    {"InfoData", "Data/Tables/InfoData"},
    {"FeaturesDisablingData", "Data/Tables/FeaturesDisablingData"},
    {"SecondaryEventData", "Data/Tables/SecondaryEventData"},
    {"SecondaryEventScheduleData", "Data/Tables/SecondaryEventsScheduleData"},
    {"ThreeDaysRewardData", "Data/Tables/ThreeDaysRewardData"},
    {"ShopEventSchedulerData", "Data/Tables/ShopEventSchedulerData"},
    {"ShopEventData", "Data/Tables/ShopEventData"},
    {"ProgressEventManagerConfig", "Data/Tables/ProgressEventManagerData"},
    {"ProgressEventInvestorData", "Data/Tables/ProgressEventInvestorData"},
    {"ProgressEventConfig", "Data/Tables/ProgressEventConfig"},
    {"ProgressEventLeaderBoardConfig", "Data/Tables/ProgressEventLeaderBoardConfig"},
    {"BenchRewardData", "Data/Tables/BenchRewardStorage"},
    {"BenchRewardPoolData", "Data/Tables/BenchRewardPoolStorage"},
};

// These names stand in the players' databases: they never change.
const Paths userDataMap{
    {"PlayerUserData", "PlayerData"},
    {"BenchUserData", "BenchData"},
    {"LevelUserData", "LevelUserData"},
    {"UpgradeUserData", "UpgradeUserData"},
    {"RelicUserData", "RelicUserData"},
    {"EquipmentUserData", "EquipmentUserData"},
    {"AdCooldownUserData", "AddCooldownUserData"},
    {"ShopSlotUserData", "ShopSlotUserData"},
    {"ActionUserData", "ActionUserData"},
    {"TutorialUserData", "TutorialUserData"},
    {"TokenUserData", "TokenUserData"},
    {"ShopOfferUserData", "ShopOfferUserData"},
    {"WheelOfFortuneUserData", "WheelOfFortuneUserData"},
    {"StaffUserData", "StaffUserData"},
    {"FreeChestUserData", "FreeChestUserData"},
    {"BoostUserData", "BoostUserData"},
    {"DishOfTheDayUserData", "DishOfTheDayUserData"},
    {"QuestUserData", "QuestUserData"},
    {"ValidatorUserData", "ValidatorUserData"},
    {"StaffSkinsUserData", "StaffSkinsUserData"},
    {"ShopEventUserData", "ShopEventUserData"},
    {"SubscriptionUserData", "SubscriptionUserData"},
    {"ThreeDaysRewardUserData", "ThreeDaysRewardUserData"},
    {"AnimalUserData", "PetUserData"},
    {"ProgressEventManagerUserData", "ProgressEventManagerUserData"},
    {"ProgressEventInvestorUserData", "ProgressEventInvestorUserData"},
    {"ProgressEventUserData", "ProgressEventUserData"},
    {"MarathonUserData", "MarathonUserData"},
    {"MoneyBoxUserData", "MoneyBoxUserData"},
};

const std::string& Find(const Paths& paths, std::string_view typeName, const char* map) {
  auto found = paths.find(typeName);
  if (found != paths.end()) return found->second;
  throw std::out_of_range("The type " + std::string(typeName) + " didn't found in " + map + " map");
}

}  // namespace

namespace StoragesMap {

const std::string& GetUserDataPath(std::string_view typeName) { return Find(userDataMap, typeName, "user"); }
const std::string& GetDeployPath(std::string_view typeName) { return Find(deployMap, typeName, "deploy"); }

}  // namespace StoragesMap
