#include <doctest/doctest.h>

#include "app/InfoController.h"
#include "app/InformationWindows.h"
#include "engine/tasks/Loop.h"
#include "game/GiveRows.h"
#include "game/clothes/EquipmentUserStorage.h"
#include "game/events/progress/ProgressEventWindows.h"
#include "game/prizes/Rewards.h"
#include "game/prizes/ShopKitStorage.h"
#include "game/rewards/SOStorages.h"
#include "game/shop/ShopSlotDataStorage.h"

namespace {

struct Windows : InformationWindows,
                 SkinInformation,
                 ClothesInformation,
                 ChestInformation,
                 ProgressEventWindows {
  Windows() {
    for (auto views = SOStorages::Init(); !views.IsOver();) Loop::Frame(0.01);
  }
  void ShowInfo(const InfoWindowArguments& info) override {
    shown = fmt::format("info {} {}{} {} {}", info.infoId, info.iconOverride,
                        info.iconOverrideSprite ? info.iconOverrideSprite->name : "", info.text1, info.text2);
  }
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

  template <class T>
  std::string After(const T& thing) {
    shown = "nothing";
    InfoController::Show(thing);
    return shown;
  }
  std::string shown;
};

}  // namespace

TEST_CASE("the information on a shop slot") {
  TestHome home;
  Windows windows;
  Give<ShopKitStorage>(R"([{"id": 1, "elements": [{"rewardType": 6}]},
                           {"id": 2, "elements": [{"rewardType": 6}, {"rewardType": 6}]},
                           {"id": 3, "elements": [{"rewardType": 1}]}])");
  struct Case {
    SlotRewardType type;
    int rewardId;
    const char* shown;
  };
  for (auto& [type, rewardId, shown] :
       {Case{SlotRewardType::Chest, 7, "chest 7 slot"},
        Case{SlotRewardType::FreeChest, 7, "chest 7 replaced slot"},
        Case{SlotRewardType::Hard, 0, "info 1 gem-stone  "},
        Case{SlotRewardType::EventToken, 0, "info 2 ui-token  "},
        Case{SlotRewardType::AdTicket, 0, "info 5   "}, Case{SlotRewardType::Kit, 1, "info 6 ui-coin  "},
        Case{SlotRewardType::Kit, 2, "nothing"}, Case{SlotRewardType::Kit, 3, "nothing"},
        Case{SlotRewardType::Kit, 4, "nothing"}, Case{SlotRewardType::Skin, 1, "nothing"}}) {
    ShopSlotData slot;
    slot.rewardType = type;
    slot.rewardId = rewardId;
    CHECK(windows.After(slot) == shown);
  }
}

TEST_CASE("the information on a part of a kit") {
  TestHome home;
  Windows windows;
  struct Case {
    KitElementType type;
    const char* shown;
  };
  for (auto& [type, shown] :
       {Case{KitElementType::Chest, "chest 4 replaced"}, Case{KitElementType::Hard, "info 1   "},
        Case{KitElementType::AdSkip, "nothing"}, Case{KitElementType::Clothes, "equipment 4 level 1 grade 2"},
        Case{KitElementType::SkipTime, "info 4 clock 1m 1s "},
        Case{KitElementType::AdditionalMultiplierBonus, "info 3 clock X4 1m 1s"},
        Case{KitElementType::BoostWindowAccumulatedX2Revenue, "info 3 clock X2 20m"},
        Case{KitElementType::BoostWindowAccumulatedSkipTime, "info 4 clock 4h  "},
        Case{KitElementType::ProgressEventCard, "manager 4"}}) {
    ShopKitElement element{.icon = "clock", .rewardType = type, .count = 61, .rewardId = 4, .rewardGrade = 2};
    CHECK(windows.After(element) == shown);
  }
}

TEST_CASE("the information on a reward") {
  TestHome home;
  Windows windows;
  EquipmentReward coat(9, 3);
  coat.level = 5;
  SkinReward skin;
  skin.id = 6;
  CHECK(windows.After(&coat) == "equipment 9 level 1 grade 3");
  CHECK(windows.After(&skin) == "skin 6");
  for (auto& [reward, shown] : std::initializer_list<std::pair<RewardRef, const char*>>{
           {std::make_shared<CurrencyReward>(CurrencyType::Hard, 1), "info 1   "},
           {std::make_shared<CurrencyReward>(CurrencyType::SkinToken, 1), "info 7 thread  "},
           {std::make_shared<CurrencyReward>(CurrencyType::Soft, 1), "nothing"},
           {std::make_shared<BoosterReward>(EBoosterType::X5, 1), "info 3 rocket X5 5m"},
           {std::make_shared<ChestReward>(8, 1), "chest 8 replaced"},
           {std::make_shared<ManagerCardReward>(8, 1), "nothing"},
           {nullptr, "nothing"}}) {
    CHECK(windows.After(reward.get()) == shown);
  }
}
