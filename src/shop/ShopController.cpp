#include "shop/ShopController.h"

#include "engine/base/Lists.h"
#include "engine/base/Log.h"
#include "engine/base/Mistakes.h"
#include "engine/device/Network.h"
#include "engine/tasks/Loop.h"
#include "equipment/chests/ChestWindow.h"
#include "equipment/skins/SkinWindows.h"
#include "game/base/ServerTime.h"
#include "game/base/SettingsStorage.h"
#include "game/base/StartsWith.h"
#include "game/chests/ChestHelper.h"
#include "game/chests/ChestStorage.h"
#include "game/chests/ChestsOfHud.h"
#include "game/conditions/SmartActivatorHelper.h"
#include "game/events/ActionController.h"
#include "game/level/LevelHelper.h"
#include "game/money/PlayerHelper.h"
#include "game/money/TokenUserStorage.h"
#include "game/player/PlayerUserStorage.h"
#include "game/player/StatHelper.h"
#include "game/restaurants/EventScheduleController.h"
#include "game/restaurants/RunningLevel.h"
#include "game/rewards/Prizes.h"
#include "game/season/IBattlePassTools.h"
#include "game/skins/StaffSkinsUserStorage.h"
#include "hud/buttons/LockedButtonController.h"
#include "level/LevelController.h"
#include "shop/IAPXsollaController.h"
#include "shop/MoneyBoxController.h"
#include "shop/SubscriptionController.h"
#include "shop/offers/BaseOfferWindow.h"

namespace {

ShopSlotUserData& RecordOf(const ShopSlotData& slot) {
  return *ShopSlotUserDataStorage::Get().GetDataOrCreateNew(slot.id, true);
}
void Save(ShopSlotUserData& record) { ShopSlotUserDataStorage::Get().UpdateItem(record); }

bool IsSoldOut(const ShopSlotData& slot, const ShopSlotUserData& record) {
  return slot.purchaseLimit > 0 && record.buyCount >= slot.purchaseLimit;
}

bool Holds(int activatorId) { return SmartActivatorHelper::Get().CheckSmartActivator(activatorId); }

// Of the kits only those for time are sold for gems, and only where time brings money.
bool SkipsTimeInVain(const ShopSlotData& slot) {
  if (slot.rewardType != SlotRewardType::Kit) return false;
  auto* kit = ShopKitStorage::Get().GetObjectByID(slot.rewardId);
  return !kit || kit->elements.empty() || kit->elements[0].rewardType != KitElementType::SkipTime ||
         LevelBenches::Get().GetTotalSumPerSecond(EBenchRevenueConditionType::Any) <= 0;
}

void AddTickets(double count, const std::string& placement, const std::string& reportedPlacement) {
  auto& balances = PlayerHelper::Get();
  balances.AddMoney(CurrencyType::AdTicket, count, placement);
  StatHelper::GetTicketStat(reportedPlacement, count, balances.TicketsProperty().Get().count);
}

}  // namespace

// The web shop adds gems to the end of all advertisements.
static void GiveWebBonus(const ShopKitData& kit) {
  bool endsAds = Contains(kit.elements, KitElementType::AdSkip, &ShopKitElement::rewardType);
  if (!endsAds || !IAPXsollaController::NeedUsexsolla()) return;
  PlayerHelper::Get().AddMoney(CurrencyType::Hard, SettingsStorage::Get().GetXsollaHardCountForAdSkip(),
                               "XsollaAdSkip");
}

// An event ends with all that its city sold. So that is only for those who have entered it.
static bool IsInItsEvent(const ShopSlotData& slot) {
  if (slot.connectedEventCity <= 0) return true;
  auto& events = EventScheduleController::Get();
  if (events.LeftTimeToEnd() <= 0) return false;
  auto& event = *events.CurrentEvent();
  return event.cityNom == slot.connectedEventCity &&
         event.id == PlayerUserStorage::Get().GetData().currentEventId;
}

bool ShopController::CanBeGranted(const ShopSlotData& slot) {
  using enum SlotRewardType;
  if (!IsInItsEvent(slot)) return false;
  bool isTrack = slot.rewardType == NormBpTrack || slot.rewardType == EliteBpTrack;
  return isTrack ? IBattlePassTools::Get().CanPurchaseTracks() : slot.rewardType != Clothe;
}

ShopController::ShopController() {
  auto& levels = LevelController::Get();
  levels.OnLevelGameObjectLoaded.Subscribe(this, [this] { isInLevel = true; });
  levels.OnLevelChanged.Subscribe(this, [this] { isInLevel = false; });
  levels.OnEventEntered.Subscribe(this, IIAPController::AskForLatePayments);
}

void ShopController::BuyShopItem(const ShopSlotData& slot, std::function<void()> onRewardAction,
                                 const std::string& hardPlacement) {
  if (!CanBeGranted(slot)) return Log::Error("What slot {} sells can't be granted now", slot.id);
  if (IsSoldOut(slot, RecordOf(slot))) return;
  if (slot.rewardType == SlotRewardType::MoneyBox && !MoneyBoxController::Get().CanBePurchased()) return;
  if (slot.slotType == ShopSlotType::Inapp && !Network::Get().IsReachable()) return;
  purchases[slot.id] = {std::move(onRewardAction), hardPlacement.empty() ? "shop" : hardPlacement};
  switch (slot.slotType) {
    case ShopSlotType::Inapp:  // goes on when it is paid
      return IIAPController::Get().InitiatePurchase(slot.StoreId());
    case ShopSlotType::Hard:
      BuyForHard(slot);
      break;
    case ShopSlotType::Advertising:
    case ShopSlotType::Free:
      IssueReward(slot);
      break;
    case ShopSlotType::Essence:
      BuyForTokens(slot);
      break;
  }
  purchases.erase(slot.id);
}

void ShopController::BuyForHard(const ShopSlotData& slot) {
  if (SkipsTimeInVain(slot)) return;
  DBHelper::AllOrNothing([&] {
    auto& record = RecordOf(slot);
    if (record.accumulated - ChestsOfHud::Get().GetWithholdCount(slot.rewardId) >= 1) {
      --record.accumulated;
      Save(record);
      return IssueReward(slot);
    }
    if (!PlayerHelper::Get().TryBuy(CurrencyType::Hard, slot.Price())) return;
    StatHelper::SendBuyForHardStat("shop", slot.id, slot.Price());
    IssueReward(slot);
  });
}

void ShopController::BuyForTokens(const ShopSlotData& slot) {
  DBHelper::AllOrNothing([&] {
    if (!PlayerHelper::Get().TryBuy(CurrencyType::EventToken, slot.Price())) return;
    StatHelper::SendBuyForEssenceStat("shop", slot.id, slot.Price());
    IssueReward(slot);
  });
}

bool ShopController::CanGrant() {
  return Get().isInLevel && PlayerHelper::Get().IsInited() && Utility::IsSetTimeDiffServer();
}

// What isn't written would be lost with the game. So nothing is given before all else is written, and what
// can't be written is taken back.
bool ShopController::GrantPurchase(const std::string& purchaseId, const std::function<void()>& grant) {
  if (!CanGrant() || !DBHelper::IsAllWritten()) return false;
  auto& player = PlayerUserStorage::Get();
  Mistakes::Contain("the grant of a purchase", [&] {
    if (player.IsPurchaseGranted(purchaseId)) return;
    DBHelper::AllOrNothing([&] {
      size_t before = player.GetData().purchasedInApps.size();
      grant();
      player.RememberGrantedPurchase(purchaseId, player.GetData().purchasedInApps.size() - before);
      if (!DBHelper::IsAllWritten()) throw std::runtime_error("what was bought can't be stored");
    });
  });
  return player.IsPurchaseGranted(purchaseId) && DBHelper::WaitForDisk();  // the store forgets the sale
}

static void GrantOwed(const OwedPurchase& owed) {
  std::vector<const ShopSlotData*> slots;
  for (int id : owed.slots) slots.push_back(ShopSlotDataStorage::Get().GetObjectByID(id));
  bool canBeGranted =
      std::ranges::all_of(slots, [](auto* slot) { return slot && ShopController::CanBeGranted(*slot); });
  if (!canBeGranted) return;
  ShopController::Get().GrantPurchase(owed.id, [&] {
    for (auto* slot : slots) ShopController::Get().IssueReward(*slot);
  });
}

Task<> ShopController::GiveOwedPurchases() {
  constexpr double kPause = 60;  // seconds; a season may begin, or the disk have room
  auto owed = [] { return PlayerUserStorage::Get().GetData().owedPurchases; };
  for (; !owed().empty(); co_await RealSeconds(kPause)) {
    co_await Until(CanGrant);
    for (auto& purchase : owed()) GrantOwed(purchase);
  }
}
STARTS_WITH(Play, ShopController::GiveOwedPurchases().Forget())

static bool IsFreeChest(const ShopSlotData& slot) { return slot.rewardType == SlotRewardType::FreeChest; }

static void OpenChests(const ShopSlotData& slot) {
  if (slot.rewardType != SlotRewardType::Chest && !IsFreeChest(slot)) return;
  auto* chest = ChestStorage::Get().GetObjectByID(slot.rewardId, IsFreeChest(slot));
  if (!chest) return;
  ChestWindow::Show(
      {.chest = ChestHelper::GetLastChestIndex(chest, false), .freeChest = IsFreeChest(slot), .slot = &slot});
}

void ShopController::IssueReward(const ShopSlotData& slot) {
  auto purchase = purchases.extract(slot.id);
  auto& player = PlayerUserStorage::Get();
  DBHelper::AllOrNothing([&] {
    if (slot.slotType == ShopSlotType::Inapp && player.AddInAppPurchase(slot.id) == 1)
      StatHelper::FirstInAppPurchase();
    auto& record = RecordOf(slot);
    ++record.buyCount;
    record.lastBuyTime = Utility::GetUnixTime();
    Save(record);
    ProcessBonus(slot, purchase ? purchase.mapped().placement : "shop");
  });
  // The goods are the player's, whatever goes wrong from here on.
  Mistakes::Contain("what follows a purchase", [&] {
    OpenChests(slot);
    if (purchase && purchase.mapped().onRewardAction) purchase.mapped().onRewardAction();
    WindowController::Get().HideAll<BaseOfferWindow>();
  });
  OnBought.Raise(slot);
}

static void GiveSkin(int skinId) {
  StaffSkinsUserStorage::Get().GetData().ClaimSkin(skinId, "inAppPurchase", "0");
  SkinReceivedWindow::ShowAsync(skinId, WindowPriority::FromClick).Forget();
}

void ShopController::ProcessBonus(const ShopSlotData& slot, const std::string& placement) {
  auto& balances = PlayerHelper::Get();
  double count = slot.rewardCount;
  if (slot.type == ProductType::Subscription) return SubscriptionController::Get().GiveFirstDay();
  switch (slot.rewardType) {
    case SlotRewardType::Chest:
    case SlotRewardType::FreeChest:
      return ChestHelper::AddChest(slot.rewardId, slot.rewardCount, IsFreeChest(slot));
    case SlotRewardType::Hard:
      balances.AddMoney(CurrencyType::Hard, count, placement);
      return StatHelper::SendGetHardStat("shop", count, slot.id);
    case SlotRewardType::Kit: {
      auto* kit = ShopKitStorage::Get().GetObjectByID(slot.rewardId);
      if (!kit) return;
      RewardShopKit(*kit, slot.id, placement);
      return GiveWebBonus(*kit);
    }
    case SlotRewardType::ActionPremium:
      return ActionController::Get().BuyPrem();
    case SlotRewardType::MoneyBox:
      return MoneyBoxController::Get().HandleCompletedPurchase();
    case SlotRewardType::EventToken:
      return balances.AddMoney(CurrencyType::EventToken, count, "shop");
    case SlotRewardType::Skin:
      return GiveSkin(slot.rewardId);
    case SlotRewardType::AdTicket:
      return AddTickets(count, placement, "shop");
    case SlotRewardType::NormBpTrack:
      return IBattlePassTools::Get().PurchaseNormalTrack();
    case SlotRewardType::EliteBpTrack:
      return IBattlePassTools::Get().PurchaseEliteTrack();
    default:
      return;
  }
}

void ShopController::RewardShopKit(const ShopKitData& kit, int shopSlotId, const std::string& placement) {
  for (auto& element : kit.elements) {
    Prizes::Grant(element, {.placement = placement, .shopSlotId = shopSlotId});
  }
}

bool ShopController::ShopIsActive() const {
  return LockedButtonController::Get().IsButtonsUnlockedOrUnlocking(TutorialUnlockButtonType::ShopButton);
}

bool ShopController::CheckTab(const ShopTabData& tab) const {
  return tab.openLvl <= 0 || RunningLevel::Get().Id() < tab.openLvl;
}

bool ShopController::CheckSlotActivation(int shopSlotId) {
  auto* slot = ShopSlotDataStorage::Get().GetObjectByID(shopSlotId);
  return slot && CheckSlotActivation(*slot);
}

bool ShopController::CheckSlotActivation(const ShopSlotData& slot) {
  if (!ShopIsActive() || slot.DisabledFromAction) return false;
  if (slot.activatorId > 0 && !Holds(slot.activatorId)) return false;
  if (!IsInItsEvent(slot)) return false;
  if (slot.type == ProductType::Subscription) return SubscriptionController::Get().IsOnSale();
  if (!slot.subElements.empty()) {
    return std::ranges::any_of(slot.subElements, [&](int id) { return CheckSlotActivation(id); });
  }
  return IsWithinItsTime(slot);
}

bool ShopController::IsWithinItsTime(const ShopSlotData& slot) {
  int now = Utility::GetUnixTime();
  bool isTimeKnown = Utility::IsSetTimeDiffServer();  // else nothing begins or ends for good
  bool isDelayed =
      slot.activationDelay > 0 && (!slot.activationDelayActivator || Holds(slot.activationDelayActivator));
  int start = now + (isDelayed ? slot.activationDelay : 0);
  auto& record = RecordOf(slot);
  if (IsSoldOut(slot, record)) {
    bool isResting = slot.restartTime <= 0 || now < int64_t(record.lastBuyTime) + slot.restartTime;
    if (isResting || !isTimeKnown) return false;
    record.buyCount = 0;
    Save(record);
    return true;
  }
  int64_t end = int64_t(record.activatedTime) + slot.lifetime;
  bool isOnceOnly = slot.restartTime <= 0;
  bool hasBegun = record.activatedTime > 0 && record.activatedTime <= now;
  if (slot.purchaseLimit > 0 && hasBegun && isOnceOnly && slot.lifetime > 0 && now >= end) return false;

  int activatedTime = record.activatedTime;
  if (activatedTime == 0 || (activatedTime == record.kWaiting && slot.lifetime > 0)) {
    activatedTime = start;
  } else if (isOnceOnly) {
    if (now >= end) activatedTime = record.kOver;
  } else if (now >= end + slot.restartTime) {
    activatedTime = start;  // on sale again
  }
  if (activatedTime != record.activatedTime && isTimeKnown) {
    record.activatedTime = activatedTime;
    Save(record);
  }
  return slot.lifetime <= 0 || (activatedTime <= now && now <= int64_t(activatedTime) + slot.lifetime);
}
