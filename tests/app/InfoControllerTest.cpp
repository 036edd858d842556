#include "TestBackend.h"
#include "app/InfoController.h"
#include "app/InformationWindows.h"
#include "engine/ui/FindElements.h"
#include "game/clothes/EquipmentUserStorage.h"
#include "game/events/progress/ProgressEventWindows.h"
#include "game/prizes/Rewards.h"
#include "game/prizes/ShopKitStorage.h"
#include "shop/TestShop.h"
#include "ui/messages/InfoWindow.h"

namespace {

struct Windows : TestShop, SkinInformation, ClothesInformation, ChestInformation, ProgressEventWindows {
  void ShowChestPreview(int chestId, bool replaceChestIfNeeded, const ShopSlotData* slot) override {
    shown =
        fmt::format("chest {}{}{}", chestId, replaceChestIfNeeded ? " replaced" : "", slot ? " slot" : "");
  }
  void ShowEquipment(const EquipmentUserDataElement& element) override {
    shown = fmt::format("equipment {} level {} grade {}", element.id, element.lvl, element.grade);
  }
  void ShowSkin(int skinId) override { shown = fmt::format("skin {}", skinId); }
  void ShowManager(int id, bool isInfo) override {
    shown = fmt::format("manager {}{}", id, isInfo ? "" : " to upgrade");
  }

  // The picture and name in the window, or what a feature was asked to show.
  template <class T>
  std::string After(const T& thing) {
    shown = "nothing";
    description.clear();
    InfoController::Show(thing);
    REQUIRE(WaitFor([] { return !WindowController::Get().AnyWindowIsLoading(); }));
    if (auto* window = InfoWindow::Get()) {
      auto& root = ElementOf(*window);
      auto find = [&](auto id) { return FindElements(root, id).at(0); };
      shown = find("_icon")->template Find<Picture>()->GetSprite()->name + ", " +
              find("_name")->template Find<Text>()->GetText();
      description = find("_description")->template Find<Text>()->GetText();
      window->Hide();
      Wait(1);
    }
    return shown;
  }
  std::string shown, description;
};

}  // namespace

TEST_CASE("the information on a shop slot") {
  Windows windows;
  Give<ShopKitStorage>(R"([{"id": 901, "elements": [{"rewardType": 6}]},
                           {"id": 902, "elements": [{"rewardType": 6}, {"rewardType": 6}]},
                           {"id": 903, "elements": [{"rewardType": 1}]}])");
  struct Case {
    SlotRewardType type;
    int rewardId;
    const char* shown;
  };
  for (auto& [type, rewardId, shown] :
       {Case{SlotRewardType::Chest, 7, "chest 7 slot"},
        Case{SlotRewardType::FreeChest, 7, "chest 7 replaced slot"},
        Case{SlotRewardType::Hard, 0, "gem-stone, Gems"},
        Case{SlotRewardType::EventToken, 0, "ui-token, Event tokens"},
        Case{SlotRewardType::AdTicket, 0, "ui-ticket, Video tickets"},
        Case{SlotRewardType::Kit, 901, "ui-coin, Coins"}, Case{SlotRewardType::Kit, 902, "nothing"},
        Case{SlotRewardType::Kit, 903, "nothing"}, Case{SlotRewardType::Kit, 904, "nothing"},
        Case{SlotRewardType::Skin, 1, "nothing"}}) {
    ShopSlotData slot;
    slot.rewardType = type;
    slot.rewardId = rewardId;
    CHECK(windows.After(slot) == shown);
  }
}

TEST_CASE("the information on a part of a kit") {
  Windows windows;
  struct Case {
    KitElementType type;
    const char *shown, *description = "";
  };
  for (auto& [type, shown, description] :
       {Case{KitElementType::Chest, "chest 4 replaced"}, Case{KitElementType::AdSkip, "nothing"},
        Case{KitElementType::Clothes, "equipment 4 level 1 grade 2"},
        Case{KitElementType::ProgressEventCard, "manager 4"},
        Case{KitElementType::SkipTime, "rocket, Skip ahead", "All your income for 1m 1s"},
        Case{KitElementType::AdditionalMultiplierBonus, "rocket, More income", "Income X4 for 1m 1s"},
        Case{KitElementType::BoostWindowAccumulatedX2Revenue, "rocket, More income", "Income X2 for 20m"},
        Case{KitElementType::BoostWindowAccumulatedSkipTime, "rocket, Skip ahead",
             "All your income for 4h "}}) {
    ShopKitElement element{
        .icon = "Icons/rocket.png", .rewardType = type, .count = 61, .rewardId = 4, .rewardGrade = 2};
    CHECK(windows.After(element) == shown);
    CHECK(windows.description == description);
  }
}

TEST_CASE("the information on a reward") {
  Windows windows;
  EquipmentReward coat(9, 3);
  coat.level = 5;
  SkinReward skin;
  skin.id = 6;
  CHECK(windows.After(&coat) == "equipment 9 level 1 grade 3");
  CHECK(windows.After(&skin) == "skin 6");
  for (auto& [reward, shown] : std::initializer_list<std::pair<RewardRef, const char*>>{
           {std::make_shared<CurrencyReward>(CurrencyType::Hard, 1), "gem-stone, Gems"},
           {std::make_shared<CurrencyReward>(CurrencyType::SkinToken, 1), "thread, Thread"},
           {std::make_shared<CurrencyReward>(CurrencyType::Soft, 1), "nothing"},
           {std::make_shared<BoosterReward>(EBoosterType::X5, 1), "rocket, More income"},
           {std::make_shared<ChestReward>(8, 1), "chest 8 replaced"},
           {std::make_shared<ManagerCardReward>(8, 1), "nothing"},
           {nullptr, "nothing"}}) {
    CHECK(windows.After(reward.get()) == shown);
  }
}
