#include "game/events/progress/ManagerCards.h"

#include "game/events/progress/ProgressEventManagerUserStorage.h"
#include "game/player/PlayerUserStorage.h"
#include "game/player/StatHelper.h"

void ManagerCards::AddCards(int managerId, int cardCount, const std::string& placement, int chestId) {
  StatHelper::ProgressEventTokenGet("CardsGet", cardCount, placement, managerId, chestId,
                                    PlayerUserStorage::Get().GetData().lastPlayerEventId);
  auto& manager = *ProgressEventManagerUserStorage::Get().GetById(managerId);
  if (manager.Level() == 0) manager.SetLevel(1);
  manager.SetCardCount(manager.CardCount() + cardCount);
}
