#include "data/tables/QuestStorage.h"

#include "data/neighbours/PlayerRecord.h"
#include "data/neighbours/Screen.h"

QuestStorage& QuestStorage::Get() { return Run::Get<QuestStorage>(); }

void QuestStorage::InitTicketData() {
  if (Upward<PlayerRecord>::Get().IsTicketsAvailable()) {
    for (auto& quest : items) {
      if (quest.rewardTicket.rewardType == KitElementType::AdTicket) quest.reward = quest.rewardTicket;
    }
  }
  Upward<Screen>::Get().InitQuestViewController();
}
