#include "equipment/clothes/ExperienceWindows.h"

#include "engine/ui/CentreOf.h"
#include "game/chests/ChestHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/texts/Localization.h"
#include "storage/DBHelper.h"

COMPONENT(EquipmentUpgradeInfoWindow)
COMPONENT(HardRefundWindow)

using Utility::Translate;

void EquipmentUpgradeInfoWindow::PreInit() {
  constexpr int TAKE_REWARD_LOCAL = 1579, OK_LOCAL = 1580;
  GameWindow::PreInit();
  bool isTaken = PlayerUserStorage::Get().GetData().equipmentUpgradeChangeTutorChestTaken;
  takeRewardButtonText->SetText(Translate(isTaken ? OK_LOCAL : TAKE_REWARD_LOCAL));
  rewardButton->clicked.Subscribe(this, [this] { Hide(); });
}

void EquipmentUpgradeInfoWindow::Hide() {
  auto& players = PlayerUserStorage::Get();
  auto& player = players.GetData();
  DBHelper::AllOrNothing([&] {
    if (std::exchange(player.equipmentUpgradeChangeTutorChestTaken, true)) return;
    ChestHelper::AddChest(kChestId, 1, false);
    players.UpdateItem(player);
  });
  GameWindow::Hide();
}

// The balance waits from now on, not only when the window is there.
Task<> HardRefundWindow::ShowAsync(double hardCount, WindowPriority priority) {
  auto withheld = std::make_shared<WithheldMoney>();
  withheld->Add(CurrencyType::Hard, hardCount);
  co_await Open(priority, [&](auto& window) {
    window._hardCount = hardCount;
    window.withheld = std::move(withheld);
  });
}

void HardRefundWindow::PreInit() {
  constexpr int HARD_COUNT_LOCAL = 1581;
  GameWindow::PreInit();
  rewardText->SetText(Translate(HARD_COUNT_LOCAL, {std::to_string(int(_hardCount))}));
  okButton->clicked.Subscribe(this, [this] {
    withheld->FlyToHud(CentreOf(*iconTransform));
    Hide();
  });
}
