// What the game reports about its player. Each event goes to the analytics once they have started; the most
// important ones also go to the attribution service, from the first moment on. Nothing is kept for later.
#pragma once
#include <string>
#include <utility>
#include <vector>

enum class Lesson;
struct Currency;
struct EquipmentUserDataElement;

namespace StatHelper {

void GeneratedABTEstValue(const std::string& trials);  // from now on every event names them, if there are any

// The way through the game
void SendSimpleEvent(const std::string& eventName);
void SendLoginEvent(bool isFinish);
void SendLevelCompleteEvent(int level);
void TrySendThirdLevelStat();  // when the player comes to level 3 within 90 minutes
void PlayerCompleteLevel(int levelId, int totalRevenueUpgrade);
void SendNewTableEvent(int id, int lvl);  // a bench
void SendNewTableEvent(Lesson lesson, bool isStart);
void SendUpgradeEvent(int upgradeDataID);
void SendLevelQuestCompleted(int index, int level);
void SendEventQuestCompleted(int questId, int eventId);
void SendStatTakeEventActionPrize(int actionID, int eventId, int currentQuestID, bool userDataIsPremActive);
void SendDailyEntry(const std::string& equipRevenueUpgrade, const std::string& totalRevenueUpgrade);
void SendEnteredNotificationId(const std::string& notificationId);
void SendWindowOpen(const std::string& windowName, bool isManualOpening);

// Money and purchases
void SendGetHardStat(const std::string& from, double count, int shopSlotId = 0);
void SendGetSoftStat(const std::string& from, const Currency& count);
void SendBuyForHardStat(const std::string& placement, int slotDataID, double slotDataPrice,
                        const std::string& extraName = "", const std::string& extraValue = "");
void SendBuyForEssenceStat(const std::string& placement, int slotDataID, double slotDataPrice);
void SendShopPurchase(int slotId, const std::string& shopId, int offerId, const std::string& platform,
                      const std::string& pricePaymentCurrency, const std::string& paymentCurrency);
void SendXsollaAFPurchase(double revenue, const std::string& currency, const std::string& orderId);
void FirstInAppPurchase();
void GetTicketStat(const std::string& placement, double adTicketsCount, double currentCount);
void SendSpendTicketStat(const std::string& placement, double currentCount);
void SendStaffSkinPointsGet(const std::string& count, const std::string& placement);
void SendGetStaffSkin(const std::string& id, const std::string& placement, const std::string& price);
void SendMoneyBoxAction(const std::string& actionName, const std::string& parameterValue);
void SendSubscriptionAutoRenewalStat();

// Advertisements
void SendAdShowStat(bool successfully, bool isFree, const std::string& type, bool isSkip);
void SendAdImpression(const std::string& platform, const std::string& adNetwork,
                      const std::string& instanceName, const std::string& adUnit, const std::string& currency,
                      double revenue, const std::string& testName);
void SendAdInterstitialWatched();
void AddWatchedAd();  // every fifth of the first thirty is reported

// Equipment
void SendStatLevelChanged(int lvl, int prevLvl, int id, int grade, bool equiped);
void SendStatGradeChanged(int id, int lvl, bool equiped, int pevGrade, int grade);
void SendStatXpAdded(int addedXp, int lvl, int id, int grade);
void SendEquipedEquipmentChanged(const std::vector<EquipmentUserDataElement*>& items);
void SendPlayerGetEquipment(const std::string& placement,
                            const std::vector<std::pair<int, int>>& idsAndGrades);

// Events, their managers and the battle pass
void SendEventEnterExit(const std::string& eventEnterState, int eventCityId, int schedullerId);
void ProgressEventTokenGet(const std::string& cardsOrTokens, double count, const std::string& placement,
                           int id, int chestId, int eventId);
void ProgressEventTokenSpend(int managerId, int managerLevel, int eventId);
void ProgressEventManagerAutomated(int id, int eventId);
void ProgressEventRewardStat(const std::string& action, int step, int eventId);
void SendSecondaryEventStat(int eventId, const std::string& eventName, const std::string& placement,
                            int level, int tokenCount, const std::string& eventType);
void SendSecondaryEventClaimRewardStat(int eventId, const std::string& eventName,
                                       const std::string& placement, int rewardId,
                                       const std::string& eventType);
void SendBpPointGet(int bpScheduleId, int bpId, const std::string& placement, int count);
void SendBpAction(int bpScheduleId, int bpId, const std::string& placement, const std::string& parameterName,
                  int parameter);
void SendBpAction(int bpScheduleId, int bpId, const std::string& placement, const std::string& parameter1Name,
                  int parameter1, const std::string& parameter2Name, const std::string& parameter2);

}  // namespace StatHelper
