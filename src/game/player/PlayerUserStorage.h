#pragma once
#include "engine/base/Event.h"
#include "engine/base/Run.h"
#include "game/base/BaseUserDataStorage.h"
#include "game/player/PlayerUserData.h"

struct EventScheduleData;

// The player's own record. Before it is loaded, a blank one stands in: what is changed there is not kept.
class PlayerUserStorage : public BaseUserDataStorage<PlayerUserData> {
 public:
  PlayerUserStorage();
  static PlayerUserStorage& Get();

  Event<double> OnHardChanged;
  Event<const Currency&> OnEventTokenChanged;
  Event<bool> OnAdSkipped;
  Event<bool> OnX2RevenueChanged;
  Event<double> OnAdTicketsChanged;
  Event<> OnChestsChanged;  // those in stock

  PlayerUserData* GetDataOrCreateNew(int id, bool needCreateNew) override;
  PlayerUserData& GetData() { return *GetDataOrCreateNew(myId, true); }
  PlayerUserData& GetPlayer() { return GetData(); }
  std::string GetId() const { return std::to_string(myId); }

  // Balances, as the player's rules store them.
  Currency& GetHard() { return GetData().myCurrency; }
  Currency& GetEventTokens() { return GetData().myCurrencyEssence; }
  Currency& GetTickets() { return GetData().adTickets; }
  Currency& GetSkinTokens() { return GetData().skinTokens; }
  Currency& GetEliteSkinTokens() { return GetData().eliteSkinTokens; }
  void UpdateMoney(const Currency& hard);
  void UpdateMoney(double hard);
  void UpdateEventTokens(const Currency& tokens);
  void UpdateSkinTokens(const Currency& tokens);
  void UpdateEliteSkinTokens(const Currency& tokens);
  void UpdateTickets(const Currency& tickets);
  void WipeEventTokens();
  double GetTicketCount() { return GetData().adTickets.count; }
  std::string GetMoneyString() { return GetData().myCurrency.ToString(); }

  // Level and city
  int GetLevel();
  int GetLastOnlineTime();
  int EventLevelPlayedBetween(int start, int end);
  bool SetCurrentEvent(const EventScheduleData* event);  // false: there is none, or it is the current one

  // Advertisements, revenue and purchases
  bool IsAdSkipped() { return GetData().isAdSkipped; }
  void SkipAd();
  void MakeX2Revenue();
  bool IsX2RevenueActive();
  void InitSkipAdType();
  bool IsTicketsAvailable() { return _inited && GetData().adSkipType == AdSkipType::AdTicket; }
  void AdMoneySpend(float amount);
  void AddAdRevenue(double amount);
  int AddInAppPurchase(int slotId);  // answers the number of purchases with this one
  bool IsPurchaseGranted(const std::string& purchaseId);
  void RememberGrantedPurchase(const std::string& purchaseId, size_t slots);  // so many were bought with it
  const std::string& GetFirstServerId();                 // by it the store's orders tell whose they are
  bool IsOtherPlayer(const std::string& firstServerId);  // who has played on this device
  void AddXsollaPurchase(int orderId);
  void RemoveXsollaPurchase(int orderId);
  std::vector<int>& GetXsollaPurchases() { return GetData().xsollaPuchases; }

  // Things done once
  void AcceptLicense();
  bool IsLicenseAccepted() { return GetData().licenseAccepted; }
  int GetLicenseAcceptedTime() { return GetData().licenseAcceptedTime; }
  bool IsNotificationAsked() { return GetData().notificationsAsked; }
  void SetAskedNotifications() { Change(&PlayerUserData::notificationsAsked, true); }
  bool IsRateMeWindowShowed() { return GetData().rateMeWindowHaveShowed; }
  void ShowRateMeWindow() { Change(&PlayerUserData::rateMeWindowHaveShowed, true); }
  int GetLastOfferShowTime() { return GetData().lastOfferShowTime; }
  void SetLastOfferShowTime(int time) { Change(&PlayerUserData::lastOfferShowTime, time); }
  int GetVersionNumber();  // on a fresh install the running build's
  void SetVersionNumber(int number) { Change(&PlayerUserData::lastVersionNumber, number); }
  const std::string& GetVersion() { return GetData().version; }
  void UpdateVersion(const std::string& version) { GetData().version = version; }
  bool IsSynced() { return GetData().saveSync; }
  void Sync();
  bool IsInstagramVisited() { return GetData().isInstagramVisited; }
  bool IsFacebookVisited() { return GetData().isFacebookVisited; }
  bool IsDiscordVisited() { return GetData().isDiscordVisited; }
  void SetInstagramVisited() { Change(&PlayerUserData::isInstagramVisited, true); }
  void SetFacebookVisited() { Change(&PlayerUserData::isFacebookVisited, true); }
  void SetDiscordVisited() { Change(&PlayerUserData::isDiscordVisited, true); }
  bool RelicsAreAlternative();  // still false on the call that finds the switch on
  void SetRelicsAreAlternative();
  void AddWheelOfFortuneWatchesCount();
  int GetWheelOfFortuneWatchesCount() { return GetData().wheelOfFortuneWatchesCount; }
  void SetPreviousEventQuest(int questId) { Change(&PlayerUserData::lastCompletedEventQuest, questId); }
  void SetInvestorAdWatchCount(int count) { Change(&PlayerUserData::investorAdWatchCount, count); }
  int GetThreeDaysRewardFirstGetTime() { return GetData().threeDaysRewardFirstGetTime; }
  void TryUpdateThreeDayFirstTakeTime(int unixTime);
  PlayerMarathon& GetPlayerMarathon();
  void SetPlayerMarathon(const PlayerMarathon& marathon);

  // Chests: those in stock, and how many of each were opened
  std::vector<ChestsWithCounter>& GetChestsInStock() { return GetData().chestsInStock; }
  std::vector<ChestsWithCounter>& GetChestsOpen() { return GetData().chestsOpen; }
  void AddChestInStock(int chestId, bool replaceChestIfNeeded);
  void OpenChest(int chestId, int openedId);  // out of the stock; it counts as the opened one
  int GetChestsInStockCount(int chestId);
  int GetChestOpenCount(int chestId);
  void WipeTemporarryChests();
  void ReplaceChestsIfNeeded();
  void ReplaceFreeChestsProgress();

 private:
  void Save() { UpdateItem(GetData()); }
  template <class V>
  void Change(V PlayerUserData::* field, V value) {
    GetData().*field = std::move(value);
    Save();
  }
  const int myId = 0;
};
