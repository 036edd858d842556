#include "events/progress/windows/ProgressEventManagerCollectionWindow.h"

#include <algorithm>
#include <tuple>

#include "engine/ui/Templates.h"
#include "game/events/progress/MainProgressEventManagerController.h"

COMPONENT(ProgressEventManagerCollectionWindow)

static auto PlaceOf(const ProgressEventManagerConfig* manager) {
  bool isHired = MainProgressEventManagerController::GetManagerLevel(manager->id) > 0;
  return std::tuple(!isHired, manager->rareType, manager->id);
}

void ProgressEventManagerCollectionWindow::PreInit() {
  GameWindow::PreInit();
  std::vector<const ProgressEventManagerConfig*> sorted;
  for (auto& manager : ProgressEventManagerStorage::Get().All()) sorted.push_back(&manager);
  std::ranges::sort(sorted, {}, PlaceOf);
  for (auto* manager : sorted) {
    auto* card = Templates::Get().Create<ProgressEventManagerItemView>(progressEventManagerItemViewPrefab,
                                                                       *collectionContainer);
    if (!card) return;
    card->Configure(*manager);
    managers.push_back(card);
  }
}
