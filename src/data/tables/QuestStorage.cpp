#include "data/tables/QuestStorage.h"

#include "data/neighbours/Features.h"
#include "data/neighbours/PlayerRecord.h"

QuestStorage& QuestStorage::Get() { return Run::Get<QuestStorage>(); }

void QuestStorage::InitTicketData() {
  if (PlayerRecord::Get().IsTicketsAvailable()) {
    for (auto& quest : items) {
      if (quest.rewardTicket.rewardType == KitElementType::AdTicket) quest.reward = quest.rewardTicket;
    }
  }
  QuestWidgets::Get().InitQuestViewController();
}
