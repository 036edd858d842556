#include "equipment/chests/ChestWindow.h"

#include <algorithm>

#include "engine/input/Touchable.h"
#include "engine/tasks/Loop.h"
#include "engine/ui/CentreOf.h"
#include "engine/ui/Templates.h"
#include "equipment/rewards/KitElementFlight.h"
#include "game/chests/ChestHelper.h"
#include "game/chests/ChestStorage.h"
#include "game/chests/ChestsOfHud.h"
#include "game/clothes/EquipmentGradeStorage.h"
#include "game/clothes/EquipmentHelper.h"
#include "game/clothes/EquipmentStorage.h"
#include "game/player/PlayerUserStorage.h"
#include "game/prizes/ShopKitStorage.h"
#include "game/restaurants/EventScheduleController.h"
#include "game/restaurants/RunningLevel.h"
#include "game/rewards/ChestOpening.h"
#include "game/shop/Shop.h"
#include "game/shop/ShopSlotDataStorage.h"
#include "game/texts/Localization.h"
#include "sound/SoundsManager.h"

COMPONENT(ChestWindow)
COMPONENT(ChestGrid)
COMPONENT(ChestGridAdapter)

namespace {

// An event's own chests hold cards, but the wheel and the calendar give clothes there, too.
EChestGridType GridTypeFor(const std::vector<RewardRef>& finds) {
  auto isItem = [](auto& find) { return dynamic_cast<EquipmentReward*>(find.get()) != nullptr; };
  bool isProgressEvent = LevelIsInEventState::IsInEvent() && EventScheduleController::Get().IsProgressEvent();
  return isProgressEvent && std::ranges::none_of(finds, isItem) ? EChestGridType::ProgressEvent
                                                                : EChestGridType::Default;
}

int CountOf(const ChestWindow::Opening& opening) {
  int id = opening.chest->id;
  int inStock = PlayerUserStorage::Get().GetChestsInStockCount(id) - ChestsOfHud::Get().GetWithholdCount(id);
  return opening.extraRewardCount > 0 ? std::min(opening.extraRewardCount, inStock) : inStock;
}

bool IsMoney(const RewardRef& reward) { return dynamic_cast<CurrencyReward*>(reward.get()); }

void LetCardsFly(const std::vector<RewardRef>& rewards, Vector2 from) {
  for (auto& reward : rewards) {
    auto* cards = dynamic_cast<ManagerCardReward*>(reward.get());
    if (!cards) continue;
    ShopKitElement element;
    element.rewardType = KitElementType::ProgressEventCard;
    element.rewardId = cards->managerId;
    element.count = int(cards->count);
    LetKitElementFly(element, from);
  }
}

}  // namespace

static Element& TileIn(const ChestCell& cell) { return ElementOf(*cell.view); }

void ChestGridAdapter::SetItems(std::vector<RewardRef> items, bool areHidden) {
  Data = std::move(items);
  hidden.assign(Data.size(), areHidden);
  ResetItems(int(Data.size()));
}
Element* ChestGridAdapter::Reveal(size_t index) {
  hidden[index] = false;
  auto* cell = static_cast<ChestCell*>(FindVisible(int(index)));
  return cell ? &TileIn(*cell) : nullptr;
}
void ChestGridAdapter::UpdateCellViewsHolder(ChestCell& cell) {
  auto index = size_t(cell.ItemIndex());
  cell.view->Init(Data[index]);
  TileIn(cell).alpha = hidden[index] ? 0 : 1;
}

void ChestWindow::Show(Opening opening, WindowPriority priority) {
  if (!opening.chest || CountOf(opening) <= 0) return;
  if (!OpenAtOnce(priority, [&](auto& window) { window.opening = opening; })) return;
  SoundsManager::Get().PlayOneShotUI(AudioClips::CHEST_OPEN);
}

void ChestWindow::ShowPrize(const ShopKitElement& chest) {
  auto* won = ChestStorage::Get().GetObjectByID(chest.rewardId, true);
  if (won) Show({.chest = ChestHelper::GetLastChestIndex(won, false), .extraRewardCount = chest.count});
}

void ChestWindow::PreInit() {
  GameWindow::PreInit();
  auto& chest = *opening.chest;
  imgShadow->SetSprite(chest.iconShadow);
  imgClose->SetSprite(chest.iconClose);
  imgOpen->SetSprite(chest.iconOpen);
  chestImg->SetSprite(chest.icon);
  InitBottom();
  for (auto* button : {&closeButton->Owner(), &buyButton->Owner()})
    Touchable::Of(*button).Rest();  // somebody may be tapping where they come up
  _chestRewards = ChestHelper::OpenChests(chest.id, CountOf(opening));
  withheld.Add(_chestRewards);
  ShowFinds();
}

void ChestWindow::InitBottom() {
  bool canBuyMore = opening.slot && opening.slot->slotType == ShopSlotType::Hard &&
                    ShopSlots::Get().CheckSlotActivation(opening.slot->id);
  buyButtonState->SetActive(canBuyMore);
  DefaultState->SetActive(!canBuyMore);
  if (canBuyMore) buyButton->Init(CurrencyType::Hard, opening.slot->Price());
}

void ChestWindow::ShowFinds() {
  SetTitle(_chestRewards.size() - size_t(std::ranges::count_if(_chestRewards, IsMoney)));
  auto usedType = GridTypeFor(_chestRewards);
  for (auto& grid : chestGrids) {
    bool isUsed = grid->type == usedType;
    grid->Owner().SetActive(isUsed);
    if (!isUsed) continue;
    bool areFew = int(_chestRewards.size()) <= grid->MaxBigItemsCount;
    grid->BigItemsContainer->SetActive(areFew);
    grid->Adapter->Owner().SetActive(!areFew);
    if (areFew) {
      ShowLarge(*grid);
    } else {
      smallTiles = grid->Adapter;
      smallTiles->SetItems(_chestRewards, true);
    }
  }
}

void ChestWindow::ShowLarge(ChestGrid& grid) {
  std::vector<EquipmentReward*> items;
  for (auto& reward : _chestRewards) {
    auto* tile = Templates::Get().Copy(*grid.BigItemPrefab, *grid.BigItemsContainer);
    tile->Init(reward);
    auto& element = ElementOf(*tile);
    element.SetActive(true);
    element.alpha = 0;
    largeTiles.push_back(&element);
    if (auto* item = dynamic_cast<EquipmentReward*>(reward.get())) items.push_back(item);
  }
  if (grid.HasTopNameGradePanel && items.size() == 1) ShowNameOf(*items[0]);
  bool hasProgress = opening.freeChest && ChestHelper::BelongsToLine(*opening.chest);
  progressState->SetActive(hasProgress);
  if (hasProgress) widget->Init(*opening.chest);
}

void ChestWindow::ShowNameOf(const EquipmentReward& item) {
  auto* row = EquipmentStorage::Get().GetObjectByID(item.equipmentId);
  auto* grade = EquipmentGradeStorage::Get().GetObjectByID(item.grade);
  if (!row || !grade) return;
  gradeGO->SetActive(true);
  gradeGO->alpha = 0;  // until the item is seen
  gradeBack->tint = EquipmentHelper::GetEquipmentOutlineColor(item.grade);
  clothName->SetText(Utility::Translate(row->name));
  gradeName->SetText(Utility::Translate(grade->name));
}

void ChestWindow::SetTitle(size_t itemCount) {
  constexpr int ONE_TITLE = 221, MANY_TITLE = 320, ONE_TITLE_TEMP = 676, MANY_TITLE_TEMP = 677;
  bool isTemporary = opening.chest->eventType == EEventType::StoryMode;
  int text = itemCount > 1 ? (isTemporary ? MANY_TITLE_TEMP : MANY_TITLE)
                           : (isTemporary ? ONE_TITLE_TEMP : ONE_TITLE);
  title->SetText(Utility::Translate(text));
}

Element* ChestWindow::TileOf(size_t find) {
  return smallTiles ? smallTiles->Reveal(find) : &*largeTiles[find];
}

// Their motion lets them fly one after the other.
void ChestWindow::RevealFinds() {
  if (std::exchange(isOpen, true)) return;
  for (size_t i = 0; i < _chestRewards.size(); ++i) {
    auto* tile = TileOf(i);
    if (!tile) continue;
    tile->alpha = 1;
    Animator::Of(*tile).SetTrigger("reveal");
  }
  gradeGO->alpha = 1;
  if (isSkipped) Skip();
}

void ChestWindow::Skip() {
  constexpr float kHurry = 20;
  isSkipped = true;
  if (!isOpen) return animator->SetTrigger("opened");
  std::vector<ChestWindowRewardView*> finds;
  Owner().CollectBelow(finds);
  for (auto* find : finds) Animator::Of(find->Owner()).speed = kHurry;
}

void ChestWindow::OnBuyMoreClick() {
  _buyMore = true;
  Hide();
}

void ChestWindow::Hide() {
  if (IsHiding()) return;
  Vector2 centre = CentreOf(ElementOf(*this));
  if (!_buyMore) withheld.FlyToHud(centre);
  LetCardsFly(_chestRewards, centre);
  SoundsManager::Get().PlayOneShotUI(AudioClips::BUY);
  GameWindow::Hide();
}

static Task<> BuyAnother(const ShopSlotData& slot) {
  co_await NextFrame();  // until this window is gone, the next one couldn't open
  ShopSlots::Get().BuyShopSlot(slot);
}

void ChestWindow::OnHide() {
  withheld.Release();
  auto* slot = _buyMore ? opening.slot : nullptr;
  GameWindow::OnHide();
  if (slot) BuyAnother(*slot).Forget();
}
