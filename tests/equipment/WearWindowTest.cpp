#include "engine/animation/Figure.h"
#include "equipment/TestWindows.h"
#include "equipment/clothes/EquipInfoWindow.h"
#include "equipment/clothes/EquipUpgradeWindow.h"
#include "equipment/clothes/ExperienceWindows.h"
#include "equipment/clothes/MergeWindows.h"
#include "equipment/clothes/WearController.h"
#include "equipment/clothes/WearWindow.h"
#include "game/GiveRows.h"
#include "game/PlayEvent.h"
#include "game/player/FeaturesDisablingStorage.h"
#include "game/player/PlayerUserStorage.h"
#include "level/people/PlayerWorker.h"

namespace {

constexpr int kCap = 1, kHat = 3;

struct Outfit : TestWindows {
  EquipmentUserStorage& clothes = EquipmentUserStorage::Get();

  explicit Outfit(bool hasExperience = true) {
    Give<FeaturesDisablingStorage>(
        fmt::format(R"([{{"id":0,"itemsXpSystemEnabled":{},"autoMergeEnabled":true}}])", hasExperience));
  }
  void Open() {
    WearWindow::ShowAsync(WindowPriority::FromClick).Forget();
    Opened<WearWindow>();
  }
  using TestWindows::TapOn;
  void TapOn(ClothesItem* item) {
    REQUIRE(item);
    TapOn(item->Rect());
  }
};

size_t VerticesOf(SceneObject& cook, std::string_view part) {
  auto& model = *cook.Find<Figure>()->Instance().GetModel();
  auto& mesh = model.parts[size_t(model.FindPart(part))].mesh;
  return mesh ? mesh->vertices.size() : 0;
}

}  // namespace

TEST_CASE("what the player puts on is on the cook in the window and in the level") {
  Outfit test;
  auto& hat = test.clothes.AddEquipment(kHat);
  auto& cap = test.clothes.AddEquipment(kCap, 2);
  cap.equiped = true;
  test.Open();
  auto& window = *WearWindow::Get();
  auto& shown = window.Owner().FindBelow<LivePicture>()->At(0).Owner();
  auto& atWork = test.manager->GetPlayer()->Owner();
  size_t before = VerticesOf(shown, "head"), beforeAtWork = VerticesOf(atWork, "head");

  test.TapOn(window.GetFirstSlot());
  test.Opened<EquipInfoWindow>();
  test.TapOn<EquipInfoWindow>("equipButton");
  CHECK(hat.equiped);
  CHECK_FALSE(cap.equiped);
  CHECK(window.GetEquippedSlot()->GetEquippedData() == &hat);
  CHECK(VerticesOf(shown, "head") != before);
  CHECK(VerticesOf(atWork, "head") != beforeAtWork);
  CHECK(window.GetFirstSlot()->Data() == &cap);

  constexpr int kCoat = 7, kSpoon = 8;
  for (auto [garment, part] : {std::pair{kCoat, "body"}, {kSpoon, "handRight"}}) {
    before = VerticesOf(shown, part);
    WearController::ChangeSlotEquipStateState(test.clothes.AddEquipment(garment));
    WearWindow::Refresh();
    CHECK(VerticesOf(shown, part) != before);
  }
}

TEST_CASE("in a story event the cook in the window stands on something else than at home") {
  Outfit test;
  auto Stand = [&] {
    test.Open();
    auto* stand = WearWindow::Get()->Owner().FindBelow<LivePicture>()->At(0).Owner().FindObject("stand");
    auto model = stand->Find<ModelView>()->Instance().GetModel();
    CHECK_FALSE(model->bounds.IsEmpty());
    WearWindow::Get()->Hide();
    test.Wait(1);
    return model;
  };
  auto atHome = Stand();
  PlayEvent(EEventType::StoryMode);
  CHECK(Stand() != atHome);
}

TEST_CASE("like clothes are chosen one by one and merged") {
  Outfit test;
  for (int i = 0; i < 4; ++i) test.clothes.AddEquipment(kHat, 1, 2);
  test.clothes.AddEquipment(kCap);
  test.Open();
  auto& window = *WearWindow::Get();
  test.TapOn<WearWindow>("NewToMergeButtonRect");
  CHECK(window.GetMergeItemByIndex(4) == nullptr);  // the cap goes with nothing
  for (int i = 0; i < 4; ++i) test.TapOn(window.GetMergeItemByIndex(i));
  CHECK_FALSE(window.GetMergeItemByIndex(3)->Data()->clicked);                            // three are enough
  test.TapOn(window.GetMergeItemByIndex(1));                                              // not this one
  CHECK(test.Find<WearWindow>("revenueMaxPrevValue")->Find<Text>()->GetText() == "+3%");  // at its level
  test.TapOn<WearWindow>("mergeButton");
  CHECK(test.clothes.GetSlotsByIndex(1).size() == 5);
  test.TapOn(window.GetMergeItemByIndex(1));
  test.TapOn<WearWindow>("mergeButton");
  test.Opened<MergeSplashWindow>();
  CHECK(test.clothes.GetSlotsByIndex(1).size() == 3);
  CHECK(test.clothes.HaveItem(kHat, 2));
  CHECK(test.Find<WearWindow>("unableToMergePanel"));
}

TEST_CASE("using up a good piece needs a second word") {
  Outfit test;
  auto& hat = test.clothes.AddEquipment(kHat, 2);
  test.clothes.AddEquipment(kCap, 1);
  SUBCASE("not for a plain one") {}
  SUBCASE("for one of a better grade") { test.clothes.AddEquipment(kCap, 3); }
  size_t others = test.clothes.GetSlotsByIndex(1).size() - 1;
  bool isGood = others > 1;
  EquipUpgradeWindow::ShowAsync(hat, WindowPriority::FromClick).Forget();
  auto& window = test.Opened<EquipUpgradeWindow>();
  test.TapOn<EquipUpgradeWindow>("upgradeButton");  // nothing is chosen
  for (size_t i = 0; i < others; ++i) test.TapOn(window.GetItemByIndex(int(i)));
  test.TapOn<EquipUpgradeWindow>("upgradeButton");
  if (isGood) {
    CHECK(hat.xp == 0);
    auto& question = test.Opened<EquipUpgradeConfirmationWindow>();
    CHECK(question.Owner().FindBelow<ClothesGridAdapter>()->GetItemByIndex(0)->Data()->grade == 3);
    test.TapOn<EquipUpgradeConfirmationWindow>("confirmButton");
  }
  CHECK(hat.xp > 0);
  CHECK(test.clothes.GetSlotsByIndex(1).size() == 1);
}

TEST_CASE("gems that come back are seen in the balance when they have flown there, or the window is gone") {
  Outfit test;
  auto Shown = [] {
    auto& player = PlayerHelper::Get();
    return player.MyHardProperty().Get().count - player.MyHardWithholdProperty().Get().count;
  };
  double before = Shown();
  PlayerHelper::Get().AddMoney(CurrencyType::Hard, 12.7, "test");
  HardRefundWindow::ShowAsync(12.7, WindowPriority::FromClick).Forget();
  auto& window = test.Opened<HardRefundWindow>();
  CHECK(Shown() == before);
  CHECK(test.Find<HardRefundWindow>("rewardText")->Find<Text>()->GetText() == "Gems returned: 12");
  SUBCASE("taken") { test.TapOn<HardRefundWindow>("okButton"); }
  SUBCASE("closed") { window.Hide(); }
  test.Wait(4);
  CHECK(Shown() == doctest::Approx(before + 12.7));
}

TEST_CASE("the chest to begin with is given once, also to a player who only closes its window") {
  Outfit test;
  auto Chests = [] {
    return PlayerUserStorage::Get().GetChestsInStockCount(EquipmentUpgradeInfoWindow::kChestId);
  };
  int before = Chests();
  for (auto* way : {"closeButton", "rewardButton"}) {
    EquipmentUpgradeInfoWindow::ShowAsync(WindowPriority::FromClick).Forget();
    test.Opened<EquipmentUpgradeInfoWindow>();
    test.TapOn<EquipmentUpgradeInfoWindow>(way);
    test.Wait(1);
    CHECK(Chests() == before + 1);
  }
}
