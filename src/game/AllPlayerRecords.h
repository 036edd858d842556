// All storages of the player's records, in the order of a save. Include it in source files only.
#pragma once
#include "game/ValidatorUserStorage.h"
#include "game/base/StorageList.h"
#include "game/benches/BenchUserStorage.h"
#include "game/benches/DishOfTheDayUserStorage.h"
#include "game/boosts/AdCooldownUserStorage.h"
#include "game/boosts/BoostUserStorage.h"
#include "game/chests/FreeChestWatchUserStorage.h"
#include "game/clothes/EquipmentUserStorage.h"
#include "game/days/MarathonUserStorage.h"
#include "game/days/ThreeDaysRewardUserDataStorage.h"
#include "game/days/WheelOfFortuneUserStorage.h"
#include "game/events/ActionUserStorage.h"
#include "game/events/AnimalUserStorage.h"
#include "game/events/progress/ProgressEventInvestorUserStorage.h"
#include "game/events/progress/ProgressEventManagerUserStorage.h"
#include "game/events/progress/ProgressEventUserStorage.h"
#include "game/money/TokenUserStorage.h"
#include "game/player/PlayerUserStorage.h"
#include "game/player/TutorialUserDataStorage.h"
#include "game/quests/QuestUserStorage.h"
#include "game/relics/RelicUserStorage.h"
#include "game/restaurants/LevelUserStorage.h"
#include "game/restaurants/UpgradeUserStorage.h"
#include "game/season/BattlePassNoteStorage.h"
#include "game/shop/MoneyBoxUserStorage.h"
#include "game/shop/ShopEventUserStorage.h"
#include "game/shop/ShopOfferUserStorage.h"
#include "game/shop/ShopSlotUserDataStorage.h"
#include "game/shop/SubscriptionUserStorage.h"
#include "game/skins/StaffSkinsUserStorage.h"
#include "game/visitors/StaffUserStorage.h"

using AllPlayerRecords =
    StorageList<ActionUserStorage, AdCooldownUserStorage, BenchUserStorage, WheelOfFortuneUserStorage,
                DishOfTheDayUserStorage, StaffUserStorage, FreeChestWatchUserStorage, EquipmentUserStorage,
                LevelUserStorage, PlayerUserStorage, RelicUserStorage, ShopSlotUserDataStorage,
                TutorialUserDataStorage, UpgradeUserStorage, TokenUserStorage, ThreeDaysRewardUserDataStorage,
                ShopOfferUserStorage, BoostUserStorage, StaffSkinsUserStorage, QuestUserStorage,
                ValidatorUserStorage, ShopEventUserStorage, SubscriptionUserStorage, AnimalUserStorage,
                ProgressEventManagerUserStorage, ProgressEventInvestorUserStorage, ProgressEventUserStorage,
                MarathonUserStorage, MoneyBoxUserStorage, BattlePassNoteStorage>;
