// All game tables, in the order in which they are read: rows may refer to rows of tables before them. Include
// it in source files only.
#pragma once
#include "game/base/SettingsStorage.h"
#include "game/base/StorageList.h"
#include "game/benches/BenchRewardStorage.h"
#include "game/benches/BenchStorage.h"
#include "game/chests/ChestStorage.h"
#include "game/chests/ThreeChestStorage.h"
#include "game/clothes/EquipmentBonusStorage.h"
#include "game/clothes/EquipmentGradeStorage.h"
#include "game/clothes/EquipmentStorage.h"
#include "game/conditions/NeedStorage.h"
#include "game/conditions/SmartActivatorStorage.h"
#include "game/days/MarathonPoolStorage.h"
#include "game/days/MarathonStorage.h"
#include "game/days/ThreeDaysRewardDataStorage.h"
#include "game/days/WheelOfFortuneStorage.h"
#include "game/events/ActionStorage.h"
#include "game/events/SecondaryEventStorage.h"
#include "game/events/progress/ProgressEventInvestorStorage.h"
#include "game/events/progress/ProgressEventLeaderBoardStorage.h"
#include "game/events/progress/ProgressEventManagerStorage.h"
#include "game/events/progress/ProgressEventStorage.h"
#include "game/money/CurrencyStorage.h"
#include "game/money/TokenStorage.h"
#include "game/player/FeaturesDisablingStorage.h"
#include "game/prizes/ShopKitStorage.h"
#include "game/quests/QuestPoolStorage.h"
#include "game/quests/QuestStorage.h"
#include "game/relics/RelicStorage.h"
#include "game/restaurants/CityStorage.h"
#include "game/restaurants/EventScheduleStorage.h"
#include "game/restaurants/LevelProgressAwardsStorage.h"
#include "game/restaurants/LevelStorage.h"
#include "game/restaurants/UpgradeStorage.h"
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
