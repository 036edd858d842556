// All storages of the player's records, in the order in which they are loaded. Include it in source files
// only.
#pragma once
#include "data/base/StorageList.h"
#include "data/player/ActionUserStorage.h"
#include "data/player/AdCooldownUserStorage.h"
#include "data/player/AnimalUserStorage.h"
#include "data/player/BenchUserStorage.h"
#include "data/player/BoostUserStorage.h"
#include "data/player/DishOfTheDayUserStorage.h"
#include "data/player/EquipmentUserStorage.h"
#include "data/player/FreeChestWatchUserStorage.h"
#include "data/player/LevelUserStorage.h"
#include "data/player/MarathonUserStorage.h"
#include "data/player/MoneyBoxUserStorage.h"
#include "data/player/PlayerUserStorage.h"
#include "data/player/ProgressEventInvestorUserStorage.h"
#include "data/player/ProgressEventManagerUserStorage.h"
#include "data/player/ProgressEventUserStorage.h"
#include "data/player/QuestUserStorage.h"
#include "data/player/RelicUserStorage.h"
#include "data/player/ShopEventUserStorage.h"
#include "data/player/ShopOfferUserStorage.h"
#include "data/player/ShopSlotUserDataStorage.h"
#include "data/player/StaffSkinsUserStorage.h"
#include "data/player/StaffUserStorage.h"
#include "data/player/SubscriptionUserStorage.h"
#include "data/player/ThreeDaysRewardUserDataStorage.h"
#include "data/player/TokenUserStorage.h"
#include "data/player/TutorialUserDataStorage.h"
#include "data/player/UpgradeUserStorage.h"
#include "data/player/ValidatorUserStorage.h"
#include "data/player/WheelOfFortuneUserStorage.h"

using AllPlayerRecords =
    StorageList<PlayerUserStorage, BenchUserStorage, LevelUserStorage, UpgradeUserStorage, RelicUserStorage,
                FreeChestWatchUserStorage, BoostUserStorage, AdCooldownUserStorage, ShopSlotUserDataStorage,
                EquipmentUserStorage, ActionUserStorage, TutorialUserDataStorage, TokenUserStorage,
                WheelOfFortuneUserStorage, StaffUserStorage, ShopOfferUserStorage,
                ThreeDaysRewardUserDataStorage, DishOfTheDayUserStorage, QuestUserStorage,
                ValidatorUserStorage, StaffSkinsUserStorage, SubscriptionUserStorage, AnimalUserStorage,
                ShopEventUserStorage, ProgressEventManagerUserStorage, ProgressEventInvestorUserStorage,
                ProgressEventUserStorage, MarathonUserStorage, MoneyBoxUserStorage>;
