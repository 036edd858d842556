// All game tables, in the order in which they are read: rows may refer to rows of tables before them. Include
// it in source files only.
#pragma once
#include "data/base/StorageList.h"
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
#include "data/tables/ProgressEventLeaderBoardStorage.h"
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

using AllGameTables = StorageList<
    CurrencyStorage, NeedStorage, SmartActivatorStorage, BenchRewardStorage, BenchRewardPoolStorage,
    BenchStorage, LevelStorage, UpgradeStorage, LocalizationStorage, RelicStorage, SettingsStorage,
    EquipmentStorage, EquipmentGradeStorage, EquipmentBonusStorage, ChestStorage, ShopTabDataStorage,
    ShopSlotDataStorage, ShopKitStorage, CityStorage, EventScheduleStorage, ActionQuestStorage, ActionStorage,
    MoneyBoxStorage, TokenStorage, ShopOfferStorage, WheelOfFortuneStorage, PushNotificationsStorage,
    InvestorDataStorage, StaffDataStorage, ThreeChestStorage, LevelProgressAwardsStorage, MarathonStorage,
    MarathonPoolStorage, QuestStorage, QuestPoolStorage, StaffSkinsStorage, InfoStorage,
    ThreeDaysRewardDataStorage, FeaturesDisablingStorage, SecondaryEventStorage,
    SecondaryEventsScheduleStorage, ShopEventStorage, ShopEventSchedulerStorage, ProgressEventManagerStorage,
    ProgressEventInvestorStorage, ProgressEventStorage, ProgressEventLeaderBoardStorage>;
