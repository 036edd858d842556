// One quest of each kind, for a test to see how the player gets on with them: "TakeTips 1", and then the
// next time "TakeTips 2".
#pragma once
#include <fmt/format.h>

#include "engine/base/Enumerators.h"
#include "game/GiveRows.h"
#include "game/quests/QuestController.h"
#include "game/quests/QuestUserStorage.h"

struct HeardQuests : AQuestViewController {
  explicit HeardQuests(int index = -1) {
    auto& records = QuestUserStorage::Get();
    if (!records.IsInited()) records.InitItems();
    std::vector<const QuestData*> quests;
    for (int type = 1; !NameOf(QuestType(type)).empty(); ++type) {
      Give<QuestStorage>(fmt::format(R"([{{"id":{},"type":{},"index":{}}}])", -type, type, index));
      records.RemoveItem(-type);
      records.GetDataOrCreateNew(-type, true);
      quests.push_back(QuestStorage::Get().GetObjectByID(-type));
    }
    QuestController::Get().RegisterQuests(*this, quests);
  }
  void Init() override {}
  void UpdateQuestState() override {
    for (auto& record : QuestUserStorage::Get().All()) {
      if (record.id >= 0 || std::exchange(known[record.id], record.value) == record.value) continue;
      Hear(QuestType(-record.id), record.value);
    }
  }
  virtual void Hear(QuestType type, double value) { heard += fmt::format("{} {}\n", NameOf(type), value); }
  std::string Take() { return std::exchange(heard, ""); }

  std::string heard;

 private:
  std::map<int, double> known;
};
