#include "stories/Books.h"

#include <doctest/doctest.h>
#include <nlohmann/json.hpp>

#include "engine/base/Files.h"
#include "engine/base/Time.h"
#include "events/seasonal/ASecondaryEventWindow.h"
#include "game/benches/BenchUserStorage.h"
#include "game/boosts/BoostUserStorage.h"
#include "game/clothes/EquipmentUserStorage.h"
#include "game/level/LevelHelper.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/relics/RelicUserStorage.h"
#include "game/restaurants/UpgradeUserStorage.h"
#include "game/shop/ShopSlotDataStorage.h"
#include "game/shop/ShopSlotUserDataStorage.h"
#include "hud/HUDView.h"
#include "services/PlatformStore.h"
#include "services/Settings.h"
#include "shop/ShopController.h"

void Books::Follow() {
  PlatformStore::Get().sold.Subscribe(this, [this](const StoreProduct& product) { ++sold[product.id]; });
}

Books::Goods Books::Owned() {
  auto& player = PlayerUserStorage::Get().GetData();
  auto& boosts = BoostUserStorage::Get();
  Goods owned{{"gems", player.myCurrency.count},
              {"tickets", player.adTickets.count},
              {"event tokens", player.myCurrencyEssence.count},
              {"threads", player.skinTokens.count + player.eliteSkinTokens.count},
              {"coins", LevelHelper::Get().MyCurrencyProperty().Get().ToPower(0)},
              {"twice the income", player.x2Revenue},
              {"no videos", player.isAdSkipped},
              {"upgrades", UpgradeUserStorage::Get().All().Count()},
              {"boosts", boosts.GetX2AccumulatedCount() + boosts.GetX5AccumulatedCount() +
                             boosts.GetSkipTimeAccumulatedCount()}};
  for (auto& chest : player.chestsInStock) owned[fmt::format("chest {}", chest.id)] += chest.count;
  for (auto& bench : BenchUserStorage::Get().All()) owned[fmt::format("bench {}", bench.id)] = bench.Level;
  for (auto& relic : RelicUserStorage::Get().All()) owned[fmt::format("relic {}", relic.id)] = relic.Lvl;
  for (auto& clothes : EquipmentUserStorage::Get().All()) {
    for (auto& one : clothes.elements) owned[fmt::format("clothes {}.{}", one->id, one->grade)] += one->lvl;
  }
  return owned;
}

void Books::CheckNothingIsLost(const Goods& before) {
  auto now = Owned();
  for (auto& [what, count] : before) CHECK_MESSAGE(now[what] >= count, what, " has become less than ", count);
}

// The books of those who take money, which outlive the game.
static Json ReadServiceFile(const char* name, const char* list) {
  auto text = ReadFile(Settings::Get().home + "/services/" + name);
  return Json::parse(text.value_or("{}")).value(list, Json::array());
}

// What was paid for is given once. Some of it may wait for its event.
void Books::CheckPayments() const {
  struct Count {
    int paid = 0, waiting = 0;
  };
  std::map<int, Count> counts;  // by slot
  auto add = [&](const std::string& product, double paidTime) {
    constexpr double kPatience = 100;  // seconds
    auto* slot = ShopSlotDataStorage::Get().GetObjectByStoreId(product);
    if (!slot || paidTime > Time::DeviceUtc()) return;
    bool isDue = paidTime < Time::DeviceUtc() - kPatience && ShopController::CanBeGranted(*slot);
    ++(isDue ? counts[slot->id].paid : counts[slot->id].waiting);
  };
  for (auto& [product, times] : sold)
    counts[ShopSlotDataStorage::Get().GetObjectByStoreId(product)->id].paid += times;
  for (auto& sale : ReadServiceFile("store.json", "sales")) {
    bool isHis = !PlayerUserStorage::Get().IsOtherPlayer(sale["developerPayload"]);
    if (isHis && !sale["isGranted"]) add(sale["product"], sale["paidTime"]);
  }
  for (auto& order : ReadServiceFile("web-payment.json", "orders")) {
    if (order["status"] == "paid") add(order["sku"], order["doneTime"]);
  }
  auto& bought = PlayerUserStorage::Get().GetData().purchasedInApps;
  for (auto& [slot, count] : counts) {
    auto given = std::ranges::count(bought, slot);
    CHECK_MESSAGE(given >= count.paid, "slot ", slot, " was paid for and not given");
    CHECK_MESSAGE(given <= count.paid + count.waiting, "slot ", slot, " was given more often than paid for");
  }
}

// A gift of the season can be had once.
void Books::CheckOffers() {
  auto* window = WindowController::Get().GetWindowByType<ASecondaryEventWindow>();
  if (!window) return;
  auto& event = window->Event();
  for (auto& gift : event.Data().giftData) {
    auto* record = ShopSlotUserDataStorage::Get().GetDataOrCreateNew(gift.shopSlotId, false);
    bool isBought = record && record->lastBuyTime > event.Schedule().StartTime();
    CHECK_MESSAGE((!isBought || event.IsClaimed(gift)), "a gift that was bought is still on sale");
  }
}

void Books::CheckBalances() {
  for (auto type : {CurrencyType::Hard, CurrencyType::EventToken, CurrencyType::AdTicket}) {
    auto& balance = *PlayerHelper::Get().GetMyMoney(type);
    auto* widget = HUDView::Get()->currencyWidgets->WidgetOf(type);
    CHECK(balance.count >= 0);
    if (widget) CHECK(widget->count->GetText() == balance.ToString());
  }
}
