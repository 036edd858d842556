#include "game/quests/QuestController.h"

#include "game/events/progress/ProgressEventManagerStorage.h"
#include "game/events/progress/ProgressEventManagerUserStorage.h"
#include "game/quests/QuestUserStorage.h"

void AQuestViewController::OnCreate() {
  QuestController::Get().OnQuestsChanged.Subscribe(this, [this] { Init(); });
}

void QuestController::RegisterQuests(AQuestViewController& view, std::vector<const QuestData*> quests) {
  shown[&view] = {&view, std::move(quests)};
}

std::optional<double> QuestController::ProgressOfManagers(const QuestData& quest) {
  bool isForLevels = quest.type == QuestType::UpgradeManager;
  if (!isForLevels && quest.type != QuestType::AutomateManager) return std::nullopt;
  auto record = [](int id) { return ProgressEventManagerUserStorage::Get().GetById(id); };
  if (quest.index < 0) {
    return std::ranges::all_of(ProgressEventManagerStorage::Get().All(), [&](auto& manager) {
      if (isForLevels) return record(manager.id)->Level() >= manager.maxLevel;
      return manager.automatedLevel < 0 || record(manager.id)->IsAutomated();
    });
  }
  return isForLevels ? record(quest.index)->Level() : record(quest.index + 1)->IsAutomated();
}

static double ProgressAfter(const QuestData& quest, double before, double value) {
  if (quest.index == -1) {
    if (auto ofAll = QuestController::ProgressOfManagers(quest)) return *ofAll;
  }
  bool isLevel = quest.type == QuestType::UpgradeBenchToLevel || quest.type == QuestType::UpgradeManager;
  return isLevel ? value : before + value;
}

// A level left behind has no records any more: what still happens there begins none.
static bool Advance(const QuestData& quest, QuestType type, int index, double value) {
  if (quest.type != type || (quest.index != index && quest.index != -1)) return false;
  auto& records = QuestUserStorage::Get();
  auto* record = records.GetDataOrCreateNew(quest.id, false);
  if (!record) return false;
  record->value = ProgressAfter(quest, record->value, value);
  records.UpdateItem(*record);
  return true;
}

// A view that hears of its quests may register others.
void QuestController::RegisterEvent(QuestType type, int index, double value) {
  std::vector<Ref<AQuestViewController>> changed;
  std::erase_if(shown, [](auto& entry) { return !entry.second.view; });
  for (auto& [_, one] : shown) {
    for (auto* quest : one.quests) {
      if (Advance(*quest, type, index, value)) changed.push_back(one.view);
    }
  }
  for (auto& view : changed) {
    if (view && shown.contains(&*view)) view->UpdateQuestState();
  }
}
