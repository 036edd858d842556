#include <fmt/ranges.h>

#include "TestBackend.h"
#include "engine/input/Finger.h"
#include "engine/ui/FindElements.h"
#include "engine/ui/ScreenRoot.h"
#include "engine/ui/Tap.h"
#include "engine/ui/Text.h"
#include "equipment/chests/ChestWindow.h"
#include "game/base/StartsWith.h"
#include "game/boosts/BoostUserStorage.h"
#include "shop/BuyHardWindow.h"
#include "shop/ChestPreviewWindow.h"
#include "shop/MoneyBoxController.h"
#include "shop/TestShop.h"
#include "shop/slots/ShopSlotItemsSwipableGroup.h"
#include "shop/window/ShopWindow.h"

namespace {

// The first part of the shop sells only these.
struct OpenShop : TestShop {
  OpenShop(const std::string& slots, const std::string& ids) {
    EnterLevel();
    MoneyBoxController::Get().Init();
    Give<ShopSlotDataStorage>(slots);
    Give<ShopTabDataStorage>(R"([{"id":900,"title":11001,"order":1000,"slots":[)" + ids + "]}]");
  }
  void Open(int slotId = 0) {
    ShopWindow::Show(slotId);
    REQUIRE(WaitFor([] { return ShopWindow::Get(); }));
    Wait(0.5);
  }
  static std::string Rows() {
    std::string text;
    for (auto& row : ShopWindowHelper::GetShopInfos()) {
      if (row.IsHeading() && row.tabData->id != 900) break;
      std::vector<int> ids;
      for (auto* slot : row.slotDatas) ids.push_back(slot->id);
      if (!row.IsHeading()) text += fmt::format("{}{}", text.empty() ? "" : " | ", fmt::join(ids, ","));
    }
    return text;
  }
  static ShopSlotItemsSwipableGroup& Pages() {
    std::vector<ShopSlotItemsSwipableGroup*> groups;
    ShopWindow::Get()->Owner().CollectBelow(groups);
    std::erase_if(groups, [](auto* group) { return !group->IsActive(); });
    REQUIRE(groups.size() == 1);
    return *groups[0];
  }
  static ShopSlotItem* Find(int slotId) { return ShopWindow::Get()->GetSlotItemByShopSlotId(slotId); }
  // What the slot shows there; empty if that is hidden.
  static std::string Reads(int slotId, std::string_view id) {
    auto* item = Find(slotId);
    REQUIRE(item);
    for (auto* element : FindElements(ElementOf(*item), id)) {
      if (element->IsActiveInTree()) return element->FindBelow<Text>()->GetText();
    }
    return "";
  }
  void Buy(int slotId) {
    REQUIRE(Tap(*FindElements(ElementOf(*Find(slotId)), "buyButton").at(0)));
    Wait(0.5);
  }
};

std::string Slot(int id, int layout, const std::string& more = "") {
  return fmt::format(
      R"({{"id":{},"order":{},"layoutType":{},"title":11010,"icon":"Icons/gem-stone.png","slotType":3,"rewardType":2,"rewardCount":5{}}})",
      id, id, layout, more);
}

// In the place of one slot.
std::string TwoPages() {
  return fmt::format("[{},{},{}]", Slot(901, 6, R"(,"subElements":[902,903])"), Slot(902, 4), Slot(903, 4));
}

}  // namespace

TEST_CASE("three small slots share a row, others have one of their own") {
  struct Case {
    std::vector<std::string> slots;
    const char* ids;
    std::string rows;
  };
  for (auto& [slots, ids, rows] : std::vector<Case>{
           {{Slot(901, 1), Slot(902, 1), Slot(903, 1), Slot(904, 1)}, "901,902,903,904", "901,902,903 | 904"},
           {{Slot(901, 1), Slot(902, 2), Slot(903, 1)}, "903,902,901", "901 | 902 | 903"},
           {{Slot(901, 1), Slot(902, 7), Slot(903, 1)}, "901,902,903", "901,903"},  // 902 is sold elsewhere
           {{Slot(901, 1), Slot(902, 6, R"(,"subElements":[903,904])"), Slot(903, 4), Slot(904, 4)},
            "901,902",
            "901 | 902,903,904"},
           {{Slot(901, 7)}, "901", ""}}) {
    CAPTURE(rows);
    OpenShop shop(fmt::format("[{}]", fmt::join(slots, ",")), ids);
    CHECK(shop.Rows() == rows);
  }
}

TEST_CASE("the shop shows what it sells, grants it and takes out what is sold") {
  OpenShop shop(
      fmt::format("[{},{},{},{}]", Slot(901, 1, R"(,"purchaseLimit":2)"), Slot(902, 1, R"(,"lifetime":3)"),
                  Slot(903, 1), Slot(904, 1, R"(,"rewardFakeCount":3)")),
      "901,902,903,904");
  shop.Open();
  CHECK(shop.Reads(901, "limitCount") == "2 left");
  CHECK(shop.Reads(901, "count") == "5");
  CHECK(shop.Reads(901, "price") == "Free");
  CHECK(shop.Reads(901, "lifeTimeBack") == "");
  CHECK(shop.Reads(902, "limitCount") == "");
  CHECK(shop.Reads(904, "count") == "");
  CHECK(shop.Reads(904, "fakeCount") + " " + shop.Reads(904, "newCount") == "3 5");

  shop.Buy(901);
  CHECK(shop.Hard() == 5);
  CHECK(shop.Reads(901, "limitCount") == "1 left");
  shop.Wait(3);
  CHECK_FALSE(shop.Find(902));  // its time is up
  shop.Buy(901);
  CHECK(shop.Hard() == 10);
  CHECK_FALSE(shop.Find(901));
  CHECK(shop.Find(903));
  CHECK(shop.Find(904));
  ShopWindow::Get()->Hide();
  shop.Wait(1);
  CHECK_FALSE(ShopWindow::Get());
}

TEST_CASE("what ended while the player was away leaves the open shop when the server's time is back") {
  OpenShop shop("[" + Slot(901, 1, R"(,"lifetime":60)") + "," + Slot(902, 1) + "]", "901,902");
  shop.Open();
  Utility::ResetTimeDiffServer();
  Time::DriveByHand(TestShop::kNow + 9999);  // by a wrong clock
  shop.Wait(2);
  CHECK(shop.Find(901));
  Utility::SetTimeDiffServer(-9999);
  shop.Wait(2);
  CHECK(shop.Find(901));
  Utility::SetTimeDiffServer(0);
  shop.Wait(2);
  CHECK_FALSE(shop.Find(901));
  CHECK(shop.Find(902));
}

TEST_CASE("the shop leads to a slot and names the part that it belongs to") {
  OpenShop shop("[" + Slot(901, 1) + "]", "901");
  auto pinned = [] {
    return FindElements(ElementOf(*ShopWindow::Get()), "pinned").at(0)->FindBelow<Text>()->GetText();
  };
  shop.Open();
  CHECK(pinned() == "Specials");
  constexpr int kFirstGems = 49;
  CHECK_FALSE(shop.Find(kFirstGems));
  ShopWindow::Get()->ScrollToShopSlot(kFirstGems);
  shop.Wait(2);
  REQUIRE(shop.Find(kFirstGems));
  CHECK(pinned() == "Gems");
  ShopWindow::Get()->ScrollToShopSlot(901);
  shop.Wait(2);
  CHECK(pinned() == "Specials");
}

TEST_CASE("who lacks the gems for a chest that he looks at is offered some, or led back to the shop") {
  constexpr int kChefsChest = 8;
  OpenShop shop("[]", "");
  StartsWith::Begin(StartPhase::Game);
  shop.Open();
  auto& slot = shop.Slot(kChefsChest);
  ChestPreviewWindow::ShowAsync({.chestId = slot.rewardId, .slot = &slot}, WindowPriority::FromClick)
      .Forget();
  REQUIRE(WaitFor([] { return ChestPreviewWindow::Get(); }));
  shop.Wait(0.5);
  ChestPreviewWindow::Get()->OnBuyButtonClick();
  REQUIRE(WaitFor([] { return BuyHardWindow::Get(); }));
  shop.Wait(0.5);
  REQUIRE(Tap(*FindElements(ElementOf(*BuyHardWindow::Get()), "toShop").at(0)));
  shop.Wait(2);
  CHECK(WindowController::Get().CurrentWindows() == std::vector<BaseWindow*>{ShopWindow::Get()});
  CHECK(shop.Find(ShopWindow::HardSlotId()));
}

TEST_CASE("a tap on the gems over the open shop leads to more of them") {
  OpenShop shop("[" + Slot(901, 1) + "]", "901");
  StartsWith::Begin(StartPhase::Game);
  shop.Open();
  CHECK_FALSE(shop.Find(ShopWindow::HardSlotId()));
  Tap(*FindElements(ElementOf(*ShopWindow::Get()), "mainStateHardWidget").at(0));
  shop.Wait(2);
  CHECK(shop.Find(ShopWindow::HardSlotId()));
}

TEST_CASE("a long shop has few rows at a time, and its last one is seen whole") {
  std::string slots, ids;
  for (int id = 1000; id < 1200; ++id) {
    slots += (id > 1000 ? "," : "") + Slot(id, 2);
    ids += (id > 1000 ? "," : "") + std::to_string(id);
  }
  OpenShop shop("[" + slots + "]", ids);
  for (auto& tab : ShopTabDataStorage::Get().All()) {
    if (tab.id != 900) ShopTabDataStorage::Get().RowToChange(tab.id)->slots.clear();
  }
  shop.Open();
  auto& list = *ShopWindow::Get()->Owner().FindBelow<ShopListAdapter>();
  for (int id : {1040, 1100, 1199}) {
    ShopWindow::Get()->ScrollToShopSlot(id);
    shop.Wait(1);
    CHECK(shop.Find(id));
  }
  CHECK(list.Content().Children().size() < 20);
  auto& last = ElementOf(*shop.Find(1199));
  CHECK(last.ToCanvas(last.Size()).y < ScreenRoot::Get().Size().y);
}

TEST_CASE("the day's free chest is taken in the shop, and the next one for a ticket") {
  OpenShop shop(
      R"([{"id":901,"layoutType":1,"title":10046,"slotType":3,"rewardType":4,"rewardCount":1,"rewardId":1}])",
      "901");
  PlayerHelper::Get().AddMoney(CurrencyType::AdTicket, 2, "gift");
  shop.Open();
  for (auto [chests, tickets] : {std::pair{1, 2}, {2, 1}, {2, 1}}) {  // after the second it rests
    REQUIRE(Tap(*FindElements(ElementOf(*shop.Find(901)), "button").at(0)));
    shop.Wait(1);
    CHECK(PlayerUserStorage::Get().GetChestOpenCount(1) == chests);
    if (auto* opened = ChestWindow::Get()) opened->Hide();
    REQUIRE(WaitFor([] { return !ChestWindow::Get(); }, 0.05));
    CHECK(PlayerHelper::Get().TicketsProperty().Get() == tickets);
  }
  CHECK(shop.Reads(901, "adCounter") == "2/3");
}

TEST_CASE("hours for sale tell what they bring, also when a boost ends meanwhile") {
  OpenShop shop(
      R"([{"id":901,"layoutType":1,"title":11035,"slotType":1,"price":25,"rewardType":5,"rewardCount":7200,
                     "rewardId":21}])",
      "901");
  struct Benches : LevelBenches {
    double GetTotalSumPerSecond(EBenchRevenueConditionType) override { return 1; }
  } benches;
  BoostUserStorage::Get().AddX5RevenueTime(3);
  shop.Open();
  CHECK(shop.Reads(901, "count") == "36a");
  shop.Wait(4);
  CHECK(shop.Reads(901, "count") == "7.2a");
}

TEST_CASE("a price tells how much less it is than before") {
  OpenShop shop(
      R"([{"id":901,"layoutType":1,"title":11010,"icon":"Icons/gem-stone.png","rewardType":2,"rewardCount":5,
                     "storeId":"cheap","price":2.99,"fakeStoreId":"dear","fakePrice":5.99}])",
      "901");
  shop.Open();
  CHECK(shop.Reads(901, "price") + " " + shop.Reads(901, "originalPrice") + " " +
            shop.Reads(901, "saleFirePercent") ==
        "$2.99 $5.99 -50%");
}

TEST_CASE("pages go round by themselves, and one whose time is up leaves") {
  OpenShop shop(fmt::format("[{},{},{},{}]", Slot(901, 6, R"(,"subElements":[902,903])"), Slot(902, 4),
                            Slot(903, 4, R"(,"lifetime":14)"), Slot(904, 2)),
                "901,904");
  shop.Open();
  auto* group = &shop.Pages();
  for (int shown : {902, 903, 902}) {
    CHECK(group->ActiveSlotItem()->SlotData()->id == shown);
    shop.Wait(5.6);
  }
  CHECK(group->ActiveSlotItem()->SlotData()->id == 902);
  CHECK_FALSE(shop.Find(903));
}

TEST_CASE("a flick turns a page its way, and who only stops a turning page sees the nearest") {
  OpenShop shop(TwoPages(), "901");
  shop.Open();
  auto& pages = *shop.Pages().Owner().FindBelow<ScrollView>();
  Vector2 place = PixelOf(ElementOf(pages));
  struct Case {
    double turning;  // for so long, in seconds
    float way;
    float turned;
  };
  for (auto [turning, way, turned] :
       {Case{0, -90, 1}, {0, 90, -1}, {0.1, 0, 0}, {0.4, 0, 1}, {0.4, -90, 2}, {0.4, 90, 0}}) {
    CAPTURE(turning);
    CAPTURE(way);
    shop.Wait(1);
    float before = pages.Offset();
    if (turning > 0) REQUIRE(WaitFor([&] { return pages.Offset() != before; }, 1 / 60.));
    for (double left = turning; left > 0; left -= 1 / 60.) Loop::Frame(1 / 60.);
    Finger finger;
    finger.Press(place);
    Loop::Frame(1 / 60.);
    finger.MoveTo(place + Vector2{way, 0});
    Loop::Frame(1 / 60.);
    finger.Lift();
    shop.Wait(1);
    CHECK(pages.Offset() - before == turned * 960);
  }
}

TEST_CASE("the wheel scrolls the shop, also over its pages") {
  OpenShop shop(TwoPages(), "901");
  shop.Open();
  auto& pages = *shop.Pages().Owner().FindBelow<ScrollView>();
  Vector2 place = PixelOf(ElementOf(pages));
  Touches::Get().TurnWheel(place, -1);
  shop.Wait(1);
  CHECK(pages.Offset() == 0);
  CHECK(PixelOf(ElementOf(pages)).y < place.y);
}

TEST_CASE("a turned page comes to rest where it belongs") {
  for (auto [offset, rest] : {std::pair{560.f, 1100.f},
                              {550.f, 0.f},
                              {-560.f, -1100.f},
                              {-550.f, 0.f},
                              {1140.f, 1100.f},
                              {1660.f, 2200.f}}) {
    CAPTURE(offset);
    CHECK(ShopSlotItemsSwipableGroup::SnapToPage(offset, 1100) == rest);
  }
}
