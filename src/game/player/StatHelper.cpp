#include "game/player/StatHelper.h"

#include <fmt/format.h>

#include "engine/device/Preferences.h"
#include "game/base/ServerTime.h"
#include "game/clothes/EquipmentStorage.h"
#include "game/clothes/EquipmentUserStorage.h"
#include "game/player/PlayerUserStorage.h"
#include "game/player/UserServerId.h"
#include "services/Analytics.h"
#include "services/Attribution.h"

namespace StatHelper {

namespace {

struct Trials {
  std::string _abTestValue;
};

constexpr const char* kHardCount = "HardCount";

NamedValue UserId() { return {"UserId", UserServerId()}; }
NamedValue AdTicketCount() { return {"AdTicketCount", PlayerUserStorage::Get().GetTicketCount()}; }
NamedValue HardCount() { return {kHardCount, PlayerUserStorage::Get().GetMoneyString()}; }

std::string Text(bool flag) { return flag ? "True" : "False"; }
std::string Text(const NamedValue& named) {
  auto* text = std::get_if<std::string>(&named.value);
  return text ? *text : std::visit([](auto& value) { return fmt::format("{}", value); }, named.value);
}

void SendFirebaseStat(const std::string& name, NamedValues values) {
  auto& analytics = Analytics::Get();
  if (!analytics.IsReady()) return;
  auto& trials = Run::Get<Trials>()._abTestValue;
  if (!trials.empty()) values.push_back({"ABTestValue", trials});
  analytics.Send(name, std::move(values));
}

// That service takes texts only.
void SendAttributionStat(const std::string& name, const NamedValues& values) {
  NamedValues texts;
  for (auto& named : values) texts.push_back({named.name, Text(named)});
  Attribution::Get().Send(name, std::move(texts));
}

// The attribution service does not learn how rich the player is.
void SendToBoth(const std::string& name, const NamedValues& values) {
  auto attributed = values;
  std::erase_if(attributed, [](auto& named) { return named.name == kHardCount; });
  SendAttributionStat(name, attributed);
  SendFirebaseStat(name, values);
}

std::string WornInSlot(int slotIndex) {
  for (auto* item : EquipmentUserStorage::Get().GetEquippedSlots()) {
    auto* equipment = EquipmentStorage::Get().GetObjectByID(item->id);
    if (equipment && equipment->slotIndex == slotIndex)
      return fmt::format("id:{}, grade:{}, lvl:{}", item->id, item->grade, item->lvl);
  }
  return "id:, grade:, lvl:";
}

}  // namespace

void GeneratedABTEstValue(const std::string& trials) {
  if (!trials.empty()) Run::Get<Trials>()._abTestValue = trials;
}

void SendSimpleEvent(const std::string& eventName) { SendToBoth(eventName, {UserId(), AdTicketCount()}); }
void SendLoginEvent(bool isFinish) { SendSimpleEvent(isFinish ? "InitFinish" : "InitStart"); }

void SendLevelCompleteEvent(int level) {
  SendToBoth("af_level_achieved", {UserId(), {"af_level", level}, AdTicketCount(), HardCount()});
}

void TrySendThirdLevelStat() {
  constexpr int kLevel = 3, kSeconds = 90 * 60;
  auto& player = PlayerUserStorage::Get();
  bool isFast = Utility::GetUnixTime() - player.GetLicenseAcceptedTime() <= kSeconds;
  if (player.GetData().level == kLevel && isFast)
    SendAttributionStat("play90m_3lvl", {UserId(), AdTicketCount()});
}

void PlayerCompleteLevel(int levelId, int totalRevenueUpgrade) {
  SendFirebaseStat("LevelComplete", {UserId(),
                                     {"levelId", levelId},
                                     {"headEquippedSlot", WornInSlot(1)},
                                     {"handEquippedSlot", WornInSlot(3)},
                                     {"bodyEquippedSlot", WornInSlot(2)},
                                     {"decorationEquippedSlot", WornInSlot(4)},
                                     {"totalRevenueUpgrade", std::to_string(totalRevenueUpgrade)}});
}

void SendNewTableEvent(int id, int lvl) {
  SendToBoth("new_table", {UserId(), {"id", id}, {"lvl", lvl}, AdTicketCount()});
}
void SendNewTableEvent(Lesson lesson, bool isStart) {
  SendToBoth("tutorial_step", {UserId(), {"id", int(lesson)}, {"isStart", Text(isStart)}, AdTicketCount()});
}
void SendUpgradeEvent(int upgradeDataID) {
  SendToBoth("upgrade", {UserId(), {"ID", upgradeDataID}, AdTicketCount()});
}
void SendLevelQuestCompleted(int index, int level) {
  SendFirebaseStat("quest_completed", {UserId(), {"index", index}, {"level", level}, AdTicketCount()});
}
void SendEventQuestCompleted(int questId, int eventId) {
  SendFirebaseStat("event_quest_completed",
                   {UserId(), {"questId", questId}, {"eventId", eventId}, AdTicketCount()});
}
void SendStatTakeEventActionPrize(int actionID, int eventId, int currentQuestID, bool userDataIsPremActive) {
  SendFirebaseStat("ActionQuestCompleted", {UserId(),
                                            {"actionID", actionID},
                                            {"eventId", eventId},
                                            {"currentQuestID", currentQuestID},
                                            {"userDataIsPremActive", Text(userDataIsPremActive)},
                                            AdTicketCount()});
}
void SendDailyEntry(const std::string& equipRevenueUpgrade, const std::string& totalRevenueUpgrade) {
  SendFirebaseStat("DailyEntry", {UserId(),
                                  {"level", PlayerUserStorage::Get().GetData().level},
                                  HardCount(),
                                  {"equipRevenueUpgrade", equipRevenueUpgrade},
                                  {"totalRevenueUpgrade", totalRevenueUpgrade}});
}
void SendEnteredNotificationId(const std::string& notificationId) {
  SendFirebaseStat("launchedFromNotification",
                   {UserId(), {"notificationId", notificationId}, AdTicketCount()});
}
void SendWindowOpen(const std::string& windowName, bool isManualOpening) {
  SendFirebaseStat("WindowOpen", {UserId(),
                                  {"windowName", windowName},
                                  {"open_type", isManualOpening ? "manual" : "auto"},
                                  HardCount()});
}

void SendGetHardStat(const std::string& from, double count, int shopSlotId) {
  NamedValues values{
      UserId(), {"from", from}, {"count", count}, {"level", PlayerUserStorage::Get().GetLevel()}};
  if (shopSlotId != 0) values.push_back({"shopSlotId", shopSlotId});
  values.insert(values.end(), {AdTicketCount(), HardCount()});
  SendToBoth("get_hard", values);
}
void SendGetSoftStat(const std::string& from, const Currency& count) {
  SendFirebaseStat("get_soft", {UserId(), {"from", from}, {"count", count.ToString()}});
}
void SendBuyForHardStat(const std::string& placement, int slotDataID, double slotDataPrice,
                        const std::string& extraName, const std::string& extraValue) {
  NamedValues values{UserId(),
                     {"placement", placement},
                     {"level", PlayerUserStorage::Get().GetLevel()},
                     {"slotDataID", slotDataID},
                     {"Type", "Hard"},
                     {"slotDataPrice", slotDataPrice}};
  if (!extraName.empty()) values.push_back({extraName, extraValue});
  values.insert(values.end(), {AdTicketCount(), HardCount()});
  SendToBoth("buy_for_hard", values);
}
void SendBuyForEssenceStat(const std::string& placement, int slotDataID, double slotDataPrice) {
  SendToBoth("buy_for_essence", {UserId(),
                                 {"placement", placement},
                                 {"slotDataID", slotDataID},
                                 {"Type", "Essence"},
                                 {"slotDataPrice", slotDataPrice},
                                 AdTicketCount()});
}
void SendShopPurchase(int slotId, const std::string& shopId, int offerId, const std::string& platform,
                      const std::string& pricePaymentCurrency, const std::string& paymentCurrency) {
  SendToBoth("shop_purchase", {UserId(),
                               {"param_a", slotId},
                               {"param_b", shopId},
                               {"param_c", offerId},
                               {"param_str_a", platform},
                               {"price_payment_currency", pricePaymentCurrency},
                               {"payment_currency", paymentCurrency},
                               AdTicketCount()});
}
void SendXsollaAFPurchase(double revenue, const std::string& currency, const std::string& orderId) {
  SendAttributionStat("af_purchase", {{"af_net_revenue", revenue},
                                      {"af_store_commission", "5.00"},
                                      {"af_currency", currency},
                                      {"af_order_id", orderId},
                                      {"af_store", "xsolla"},
                                      {"af_purchase_state", "PURCHASED"},
                                      {"af_quantity", "1"}});
}
void FirstInAppPurchase() { SendSimpleEvent("First InApp Purchase"); }
void GetTicketStat(const std::string& placement, double adTicketsCount, double currentCount) {
  SendFirebaseStat("AdTicketGeted", {UserId(),
                                     {"placement", placement},
                                     {"addedCount", adTicketsCount},
                                     {"tickets_left", currentCount},
                                     AdTicketCount()});
}
void SendSpendTicketStat(const std::string& placement, double currentCount) {
  SendFirebaseStat("AdTicketSpend",
                   {UserId(), {"placement", placement}, {"tickets_left", currentCount}, AdTicketCount()});
}
void SendStaffSkinPointsGet(const std::string& count, const std::string& placement) {
  SendFirebaseStat("StaffSkinPointsGet", {UserId(), {"count", count}, {"placement", placement}});
}
void SendGetStaffSkin(const std::string& id, const std::string& placement, const std::string& price) {
  SendFirebaseStat("StaffSkinGet", {UserId(), {"id", id}, {"placement", placement}, {"price", price}});
}
void SendMoneyBoxAction(const std::string& actionName, const std::string& parameterValue) {
  SendFirebaseStat("MoneyBox", {UserId(), {actionName, parameterValue}});
}
void SendSubscriptionAutoRenewalStat() {
  SendFirebaseStat("SubscriptionAutoRenewal",
                   {UserId(), {"placement", "subscription_auto_renewal"}, AdTicketCount()});
}

void SendAdShowStat(bool successfully, bool isFree, const std::string& type, bool isSkip) {
  auto& player = PlayerUserStorage::Get();
  auto values = [&](const char* skip) {
    return NamedValues{UserId(),
                       {"AdSkip", Text(player.IsAdSkipped())},
                       {"Success", Text(successfully)},
                       {"Free", Text(isFree)},
                       {"Type", type},
                       {skip, Text(isSkip)},
                       {"LvlNumber", player.IsInited() ? player.GetLevel() : -1},
                       AdTicketCount()};
  };
  SendAttributionStat("ad_rewarded", values("Skip"));
  SendFirebaseStat("ad_rewarded", values("SkipSkip"));
}
void SendAdImpression(const std::string& platform, const std::string& adNetwork,
                      const std::string& instanceName, const std::string& adUnit, const std::string& currency,
                      double revenue, const std::string& testName) {
  Attribution::Get().SendAdRevenue({.network = adNetwork, .amount = revenue},
                                   {{"ad_unit", instanceName},
                                    {"ad_type", "Reward"},
                                    {"Ad_unit_test_name", testName},
                                    {"AdTicketCount", Text(AdTicketCount())}});
  SendFirebaseStat("ad_impression", {UserId(),
                                     {"ad_platform", platform},
                                     {"ad_source", adNetwork},
                                     {"ad_unit_name", instanceName},
                                     {"ad_format", adUnit},
                                     {"currency", currency},
                                     {"value", revenue},
                                     AdTicketCount()});
}
void SendAdInterstitialWatched() { SendSimpleEvent("ad_interstitial_complete"); }

void AddWatchedAd() {
  constexpr const char* kCounter = "WatchedAdsCount";
  constexpr int kMostCounted = 30, kReported = 5;
  auto& preferences = Preferences::Get();
  int count = preferences.GetInt(kCounter) + 1;
  if (PlayerUserStorage::Get().IsAdSkipped() || count > kMostCounted) return;
  preferences.SetInt(kCounter, count);
  if (count % kReported == 0) SendSimpleEvent(fmt::format("RV{}", count));
}

void SendStatLevelChanged(int lvl, int prevLvl, int id, int grade, bool equiped) {
  SendFirebaseStat("EquipmentLevelChanged", {UserId(),
                                             {"id", id},
                                             {"grade", grade},
                                             {"equiped", Text(equiped)},
                                             {"prevLvl", prevLvl},
                                             {"lvl", lvl},
                                             AdTicketCount()});
}
void SendStatGradeChanged(int id, int lvl, bool equiped, int pevGrade, int grade) {
  SendFirebaseStat("EquipmentGradeChanged", {UserId(),
                                             {"id", id},
                                             {"grade", grade},
                                             {"equiped", Text(equiped)},
                                             {"pevGrade", pevGrade},
                                             {"lvl", lvl},
                                             AdTicketCount()});
}
void SendStatXpAdded(int addedXp, int lvl, int id, int grade) {
  SendFirebaseStat(
      "EquipmentXpAdded",
      {UserId(), {"addedXp", addedXp}, {"id", id}, {"grade", grade}, {"lvl", lvl}, AdTicketCount()});
}
void SendEquipedEquipmentChanged(const std::vector<EquipmentUserDataElement*>& items) {
  NamedValues values{UserId()};
  for (int number = 1; auto* item : items) {
    values.push_back(
        {fmt::format("Wear{}", number++), fmt::format("id {}, lvl {}, grade {}, equiped {}", item->id,
                                                      item->lvl, item->grade, Text(item->equiped))});
  }
  values.push_back(AdTicketCount());
  SendFirebaseStat("EquipmentEquipedChanged", std::move(values));
}
void SendPlayerGetEquipment(const std::string& placement,
                            const std::vector<std::pair<int, int>>& idsAndGrades) {
  NamedValues values{{"placement", placement}};
  for (int number = 0; auto& [id, grade] : idsAndGrades) {
    values.push_back({fmt::format("id{}", number), id});
    values.push_back({fmt::format("grade{}", number++), grade});
  }
  values.push_back(AdTicketCount());
  SendFirebaseStat("PlayerGetEquipment", std::move(values));
}

void SendEventEnterExit(const std::string& eventEnterState, int eventCityId, int schedullerId) {
  SendFirebaseStat("EventEnterState", {{"state", eventEnterState},
                                       {"eventCityId", eventCityId},
                                       {"schedullerId", schedullerId},
                                       AdTicketCount()});
}
void ProgressEventTokenGet(const std::string& cardsOrTokens, double count, const std::string& placement,
                           int id, int chestId, int eventId) {
  SendFirebaseStat("ProgressEventCurrencyGet", {{"action", cardsOrTokens},
                                                {"placement", placement},
                                                {"count", count},
                                                {"id", id},
                                                {"chestId", chestId},
                                                {"eventId", eventId},
                                                AdTicketCount()});
}
void ProgressEventTokenSpend(int managerId, int managerLevel, int eventId) {
  SendFirebaseStat(
      "ProgressEventCurrencySpend",
      {{"managerId", managerId}, {"managerLevel", managerLevel}, {"eventId", eventId}, AdTicketCount()});
}
void ProgressEventManagerAutomated(int id, int eventId) {
  SendFirebaseStat("ProgressEventManagerAutomated", {{"id", id}, {"eventId", eventId}, AdTicketCount()});
}
void ProgressEventRewardStat(const std::string& action, int step, int eventId) {
  SendFirebaseStat("ProgressEventReward",
                   {{"action", action}, {"step", step}, {"eventId", eventId}, AdTicketCount()});
}
void SendSecondaryEventStat(int eventId, const std::string& eventName, const std::string& placement,
                            int level, int tokenCount, const std::string& eventType) {
  SendFirebaseStat(eventName, {{"eventId", eventId},
                               {"placement", placement},
                               {"level", level},
                               {"tokenCount", tokenCount},
                               {"eventType", eventType},
                               AdTicketCount()});
}
void SendSecondaryEventClaimRewardStat(int eventId, const std::string& eventName,
                                       const std::string& placement, int rewardId,
                                       const std::string& eventType) {
  SendFirebaseStat(eventName, {{"eventId", eventId},
                               {"placement", placement},
                               {"rewardId", rewardId},
                               {"eventType", eventType},
                               AdTicketCount()});
}
void SendBpPointGet(int bpScheduleId, int bpId, const std::string& placement, int count) {
  SendFirebaseStat(
      "BPPointsGet",
      {UserId(), {"bpScheduleId", bpScheduleId}, {"bpId", bpId}, {"placement", placement}, {"count", count}});
}
void SendBpAction(int bpScheduleId, int bpId, const std::string& placement, const std::string& parameterName,
                  int parameter) {
  SendFirebaseStat("BattlePass", {UserId(),
                                  {"bpScheduleId", bpScheduleId},
                                  {"bpId", bpId},
                                  {"placement", placement},
                                  {parameterName, parameter}});
}
void SendBpAction(int bpScheduleId, int bpId, const std::string& placement, const std::string& parameter1Name,
                  int parameter1, const std::string& parameter2Name, const std::string& parameter2) {
  SendFirebaseStat("BattlePass", {UserId(),
                                  {"bpScheduleId", bpScheduleId},
                                  {"bpId", bpId},
                                  {"placement", placement},
                                  {parameter1Name, parameter1},
                                  {parameter2Name, parameter2}});
}

}  // namespace StatHelper
