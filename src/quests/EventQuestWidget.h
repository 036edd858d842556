// The goals of the event's story: what to do now, a dot for each goal, and the next prize. A tap shows them
// all.
#pragma once
#include <deque>

#include "engine/ui/Element.h"
#include "engine/ui/Text.h"
#include "equipment/rewards/ShopKitSlotElement.h"
#include "game/quests/QuestController.h"
#include "hud/ThreeStateGO.h"
#include "quests/QuestNotif.h"

class EventQuestWidget : public AQuestViewController {
 public:
  void Init() override;
  void UpdateQuestState() override;
  void OnOpenQuestsWindow();

  void OnCreate() override;
  void OnEnable() override { StartRoutine(TellReached()); }
  void OnFrame() override;

  std::string item;  // the template of a dot
  int allQuestCompletedLocale = 0, buyPremLocale = 0;
  Ref<Text> quest, timer;
  Ref<Element> placeHolder, allQuestsCompletedGO;
  Ref<ShopKitSlotElement> nextPrize;
  Colour defaultCageColor, premCageColor;  // of the next prize: the usual one, or that of the premium
  FIELDS(item, allQuestCompletedLocale, buyPremLocale, quest, timer, placeHolder, allQuestsCompletedGO,
         nextPrize, defaultCageColor, premCageColor)
  OPERATIONS(OnOpenQuestsWindow)

 private:
  void InitTitle();
  Routine<> TellReached();

  std::vector<Ref<ThreeStateGO>> items;        // the dots
  std::deque<const ActionQuestData*> reached;  // and not told yet
};
