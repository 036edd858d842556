#pragma once
#include <optional>
#include <vector>

#include "game/base/Currency.h"
#include "storage/BaseUserData.h"

struct ChestsWithCounter {
  int id = 0;
  int count = 0;
  FIELDS(id, count)
};

struct PlayerMarathon {
  int dayNom = 0;
  int notReceivedDays = -1;
  bool rewardReceived = false;
  bool adRewardReceived = false;
  int todayFirstLoginTime = 0;
  int lastResetTime = 0;

  void Fields(Archive& archive) {
    VISIT(dayNom, notReceivedDays, rewardReceived, adRewardReceived, todayFirstLoginTime)
    archive("lastResetTime", lastResetTime, {.older = "lastWipeTime"});
  }
};

// Paid for with real money, and still to be given.
struct OwedPurchase {
  std::string id;
  std::vector<int> slots;  // of the shop
  FIELDS(id, slots)
};

enum class AdSkipType { Undefined, FullSkip, AdTicket };

// What belongs to the player and not to a level. There is one such record, with id 0.
struct PlayerUserData : BaseUserData {
  static constexpr RecordNames kNames{"PlayerData", "playerUserStorage"};
  std::string version;
  Currency myCurrency{CurrencyType::Hard};
  Currency myCurrencyEssence{CurrencyType::EventToken};
  Currency skinTokens{CurrencyType::SkinToken};
  Currency eliteSkinTokens{CurrencyType::EliteSkinToken};
  Currency adTickets{CurrencyType::AdTicket};
  int cityID = 1;
  std::vector<int> cityPassed;
  int level = 1;
  int eventLevel = 0;  // inside the event city
  int lastOnlineTime = 0;
  int lastOnlineEventTime = 0;
  // Boosts stood here once; the boost record takes these over.
  int x2RevenueEndTime = 0;
  int x5RevenueEndTime = 0;
  int speedUpEndTime = 0;
  int speedUpUseCount = 0;
  bool isAdSkipped = false;
  std::vector<ChestsWithCounter> chestsInStock;
  std::vector<ChestsWithCounter> chestsOpen;
  int adBonusTime = 0;
  bool x2Revenue = false;  // owned for ever
  // The free-chest record takes these over.
  int freeChestFreeTakeTime = 0;
  int freeChestFirstAdTakeTime = 0;
  int freeChestSecondAdTakeTime = 0;
  int freeChestThirdAdTakeTime = 0;
  int currentEventId = 0;  // the schedule row whose city is played
  bool licenseAccepted = false;
  bool notificationsAsked = false;
  int licenseAcceptedTime = 0;
  bool rateMeWindowHaveShowed = false;
  int lastOfferShowTime = 0;
  int lastVersionNumber = 0;
  std::vector<int> purchasedInApps;  // a shop slot for every purchase
  int wheelOfFortuneWatchesCount = 0;
  int lastCompletedEventQuest = 0;
  int investorAdWatchCount = 0;
  std::vector<int> currentReceivedLevelProgressAwards;
  int lastRelicWindowOpenTime = 0;
  int lastWearWindowOpenTime = 0;
  bool openedRelicsToday = false;
  bool openedWearWindowToday = false;
  int lastPlayerEventId = -1;
  std::optional<PlayerMarathon> playerMarathon;
  bool relicsAreAlternative = false;
  AdSkipType adSkipType = AdSkipType::Undefined;
  int threeDaysRewardFirstGetTime = 0;
  std::vector<int> secondaryEventsPassedTutorials;
  bool equipmentUpgradeChangeTutorChestTaken = false;
  float totalMoneySpend = 0;
  bool isInstagramVisited = false;
  bool isFacebookVisited = false;
  bool isDiscordVisited = false;
  double totalAdRevenue = 0;
  int levelStartTime = 0;
  std::vector<int> xsollaPuchases;  // orders of the web shop that are not settled
  bool saveSync = false;
  std::vector<int> watchedComicsIdList;
  int lastEntranceTime = 0;
  std::vector<std::string> grantedPurchases;  // names each of purchasedInApps; old saves lack the first ones
  std::vector<OwedPurchase> owedPurchases;
  std::string firstServerId;  // stands in the store's orders, and stays when the account is deleted
  std::vector<std::string> otherPlayers;  // the same of those who have played on this device before
  FIELDS(id, version, myCurrency, myCurrencyEssence, skinTokens, eliteSkinTokens, adTickets, cityID,
         cityPassed, level, eventLevel, lastOnlineTime, lastOnlineEventTime, x2RevenueEndTime,
         x5RevenueEndTime, speedUpEndTime, speedUpUseCount, isAdSkipped, chestsInStock, chestsOpen,
         adBonusTime, x2Revenue, freeChestFreeTakeTime, freeChestFirstAdTakeTime, freeChestSecondAdTakeTime,
         freeChestThirdAdTakeTime, currentEventId, licenseAccepted, notificationsAsked, licenseAcceptedTime,
         rateMeWindowHaveShowed, lastOfferShowTime, lastVersionNumber, purchasedInApps,
         wheelOfFortuneWatchesCount, lastCompletedEventQuest, investorAdWatchCount,
         currentReceivedLevelProgressAwards, lastRelicWindowOpenTime, lastWearWindowOpenTime,
         openedRelicsToday, openedWearWindowToday, lastPlayerEventId, playerMarathon, relicsAreAlternative,
         adSkipType, threeDaysRewardFirstGetTime, secondaryEventsPassedTutorials,
         equipmentUpgradeChangeTutorChestTaken, totalMoneySpend, isInstagramVisited, isFacebookVisited,
         isDiscordVisited, totalAdRevenue, levelStartTime, xsollaPuchases, saveSync, watchedComicsIdList,
         lastEntranceTime, grantedPurchases, owedPurchases, firstServerId, otherPlayers)

  void OnDeserealized() override;

  // This record comes from another device of the same player. What was bought here and is missing there is
  // owed, and open orders stay.
  void TakeOverPurchases(const PlayerUserData& here);
  // This record comes in the place of another player's. What he has ordered waits for him, if he has an
  // account by which he can come back; else it comes along.
  void RememberPlayers(const PlayerUserData& here);

  void SetLevelStartTime();
  // The introduction to an item of a secondary event is shown once.
  bool CanShowSecondaryEventTutorial(int itemId);
  void PassSecondaryEventTutorial(int itemId);
};
