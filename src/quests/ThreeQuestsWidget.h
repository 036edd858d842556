// The quests of an event's restaurant: a line of its own for each panel.
#pragma once
#include "engine/objects/Scene.h"
#include "game/quests/QuestController.h"
#include "quests/QuestPanel.h"

struct QuestPoolData;

class ThreeQuestsWidget : public AQuestViewController, public Published<ThreeQuestsWidget> {
 public:
  void Init() override;
  void UpdateQuestState() override;
  QuestPanel* GetCompletedQuestButton() const;  // the first that is done; else null

  void OnCreate() override;

  FIELDS(questButtons)

 private:
  void Show(QuestPanel& button, const QuestData* quest);
  void Register();
  void Collect(size_t line);

  std::vector<Ref<QuestPanel>> questButtons;
};
