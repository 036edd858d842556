// The quests of the restaurant, above the dock: one after the other.
#pragma once
#include "engine/objects/Scene.h"
#include "game/quests/QuestController.h"
#include "quests/QuestPanel.h"

struct QuestPoolData;

class QuestWidget : public AQuestViewController, public Published<QuestWidget> {
 public:
  void Init() override;
  void UpdateQuestState() override;
  QuestPanel& Panel() const { return *panel; }

  // Most windows hide it. When the last has gone it is back, if there is a quest.
  void TryShow();
  void Hide() { Owner().SetActive(false); }
  bool IsInactive() const { return !Owner().IsActive(); }

  void OnCreate() override;

  FIELDS(panel, bonusRewardContainers, bonusRewardIcons, bonusRewardCount)

 private:
  void Show(const QuestData* quest);
  void InitBonusRewards();
  void Collect();
  void TellCompleted();

  const QuestPoolData* pool = nullptr;  // whose quests come up
  Ref<QuestPanel> panel;
  std::vector<Ref<Element>> bonusRewardContainers;  // tokens of the seasonal event
  std::vector<Ref<Picture>> bonusRewardIcons;
  Ref<Text> bonusRewardCount;
};
