// Counts what the player does towards the quests that he sees. Whoever lets him do something tells it here,
// once it stands in his records:
//
//   QuestController::Get().RegisterEvent(QuestType::UpgradeManager, managerId, newLevel);
//
// Whether a quest is done, and what it brings, is up to those who show it: quests/Quest.h.
#pragma once
#include <map>
#include <optional>
#include <vector>

#include "engine/objects/Component.h"
#include "game/quests/QuestStorage.h"

// A place where quests are shown.
class AQuestViewController : public Component {
 public:
  void OnCreate() override;  // Init follows whenever OnQuestsChanged tells

  virtual void Init() = 0;              // from tables and records
  virtual void UpdateQuestState() = 0;  // the player went on with one of those that it registered
};

class QuestController {
 public:
  static QuestController& Get() { return Run::Get<QuestController>(); }

  Event<> OnQuestsChanged;  // another level is open, or the rewards were adjusted to the player

  // Only these count, until others take their place or their view is gone.
  void RegisterQuests(AQuestViewController& view, std::vector<const QuestData*> quests);
  void UnRegisterQuests(AQuestViewController& view) { shown.erase(&view); }

  // Index and value are told with QuestType.
  void RegisterEvent(QuestType type, int index = 0, double value = 1);

  // Towards a quest for managers of a progress event, by their records. None: it is about something else.
  static std::optional<double> ProgressOfManagers(const QuestData& quest);

 private:
  struct Shown {
    Ref<AQuestViewController> view;
    std::vector<const QuestData*> quests;
  };
  std::map<AQuestViewController*, Shown> shown;
};
