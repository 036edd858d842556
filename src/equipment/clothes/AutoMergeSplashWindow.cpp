#include "equipment/clothes/AutoMergeSplashWindow.h"

#include "engine/ui/Templates.h"
#include "game/clothes/EquipmentUserStorage.h"
#include "game/texts/Localization.h"

COMPONENT(AutoMergeSplashWindow)

Task<> AutoMergeSplashWindow::ShowAsync(std::vector<EquipmentUserDataElement*> newItems,
                                        WindowPriority priority) {
  std::vector<RewardRef> rewards;
  for (auto* item : newItems) {
    auto reward = std::make_shared<EquipmentReward>(item->id, item->grade);
    reward->level = item->lvl;
    rewards.push_back(reward);
  }
  co_await Open(priority, [&](auto& window) { window._newItems = rewards; });
}

void AutoMergeSplashWindow::PreInit() {
  constexpr size_t kMostLarge = 3;
  constexpr int ONE_TITLE = 221, MANY_TITLE = 320;
  GameWindow::PreInit();
  newItemText->SetText(Utility::Translate(_newItems.size() < 2 ? ONE_TITLE : MANY_TITLE));
  bool areMany = _newItems.size() > kMostLarge;
  itemsGridAdapter->View().Owner().SetActive(areMany);
  bigItemsContainer->SetActive(!areMany);
  if (areMany) return itemsGridAdapter->SetItems(_newItems);
  for (auto& item : _newItems) {
    auto* view = Templates::Get().Create<ChestWindowRewardView>(bigItemTemplate, *bigItemsContainer);
    if (view) view->Init(item);
  }
}
