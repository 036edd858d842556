#include "game/quests/QuestStorage.h"

#include "game/base/StartsWith.h"
#include "game/player/PlayerUserStorage.h"
#include "game/quests/QuestController.h"

STARTS_WITH(Play, QuestStorage::Get().InitTicketData())

QuestStorage& QuestStorage::Get() { return Run::Get<QuestStorage>(); }

void QuestStorage::InitTicketData() {
  if (PlayerUserStorage::Get().IsTicketsAvailable()) {
    for (auto& quest : items) {
      if (quest.rewardTicket.rewardType == KitElementType::AdTicket) quest.reward = quest.rewardTicket;
    }
  }
  QuestController::Get().OnQuestsChanged.Raise();
}
