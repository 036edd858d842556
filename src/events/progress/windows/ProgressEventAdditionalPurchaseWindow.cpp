#include "events/progress/windows/ProgressEventAdditionalPurchaseWindow.h"

#include "game/money/CurrencyStorage.h"
#include "game/rewards/ManagerLook.h"
#include "sound/SoundsManager.h"

COMPONENT(ProgressEventAdditionalPurchaseWindow)

namespace Managers = MainProgressEventManagerController;

Task<> ProgressEventAdditionalPurchaseWindow::ShowAsync(int managerId, Missing missing,
                                                        WindowPriority priority) {
  co_await Open(priority, [=](auto& window) {
    window.managerId = managerId;
    window.missing = missing;
  });
}

void ProgressEventAdditionalPurchaseWindow::PreInit() {
  GameWindow::PreInit();
  cardPanel->SetActive(missing.cards > 0);
  tokenPanel->SetActive(missing.tokens > 0);
  cardCountText->SetText(std::to_string(missing.cards));
  tokenCountText->SetText(std::to_string(missing.tokens));
  hardCountText->SetText(std::to_string(Managers::PriceOf(missing)));
  tokenImage->SetSprite(CurrencyStorage::Get().GetSpriteByType(CurrencyType::EventToken));
  cardIcon->SetSprite(ManagerLook(managerId).rarity.cardIcon);
}

void ProgressEventAdditionalPurchaseWindow::OnPurchaseClick() {
  if (!Managers::TryBuy(managerId, missing)) return;
  SoundsManager::Get().PlayOneShotUI(AudioClips::BUY);
  Hide();
}
