#include "equipment/chests/ChestThreeChestWindowButton.h"

#include "app/InfoController.h"
#include "engine/ui/CentreOf.h"
#include "equipment/chests/ThreeChestWindow.h"
#include "game/level/LevelHelper.h"
#include "hud/CurrencyWidget.h"
#include "sound/SoundsManager.h"

COMPONENT(ChestThreeChestWindowButton)

void ChestThreeChestWindowButton::Init(const ThreeChestData& data) {
  _data = &data;
  _rewardButton->isInteractable = false;
  animator->SetTrigger("show");
}

void ChestThreeChestWindowButton::Click(bool force) {
  if (_clicked || (!force && !_clickable)) return;
  _clicked = true;
  _clickable = _chestButton->isTouchable = false;
  Show(GiftCards::Open(*_data));
  if (!_selectedElement) return;
  animator->SetTrigger("open");
  SoundsManager::Get().PlayOneShotUI(AudioClips::GIFT_BOX_OPEN);
  if (!force && ThreeChestWindow::Get()) ThreeChestWindow::Get()->Click(*this);
}

void ChestThreeChestWindowButton::Show(const GiftCards::Gift& gift) {
  _selectedElement = gift.prize;
  if (!gift.prize) return;
  slot->Init(*gift.prize);
  if (gift.prize->rewardType == KitElementType::SkipTime) ShowMoney(gift.money);
  if (gift.prize->rewardType == KitElementType::Hard) withheld.Add(CurrencyType::Hard, gift.prize->count);
  if (gift.prize->rewardType == KitElementType::EventToken)
    withheld.Add(CurrencyType::EventToken, gift.prize->count);
  _boosterCount = gift.multiplier;
  CurrencyWidget::MultiplierWithhold() += gift.multiplier;
}

void ChestThreeChestWindowButton::ShowMoney(double money) {
  _skipMoney = money;
  withheld.Add(CurrencyType::Soft, money);
  slot->ShowMoney(money);
}

void ChestThreeChestWindowButton::RecalculateSkipTime() {
  if (!_selectedElement || _selectedElement->rewardType != KitElementType::SkipTime) return;
  withheld.Release();
  DBHelper::AllOrNothing([&] {
    LevelHelper::Get().SpendMoney(_skipMoney);
    ShowMoney(GiftCards::SkipTime(*_selectedElement));
  });
}

void ChestThreeChestWindowButton::OnCardShowed() {
  withheld.FlyToHud(CentreOf(ElementOf(*slot)));
  ReleaseWithheld();
  _rewardButton->isInteractable = true;
  OnCardShown.Raise();
}

void ChestThreeChestWindowButton::ReleaseWithheld() {
  withheld.Release();
  CurrencyWidget::RemoveWithhold(std::exchange(_boosterCount, 0.f));
}

void ChestThreeChestWindowButton::OnRewardClick() {
  if (_selectedElement) InfoController::Show(*_selectedElement);
}
