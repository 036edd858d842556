// Slides in below the balances when a goal of the event's story is reached, with what it brought.
#pragma once
#include "engine/ui/Text.h"
#include "equipment/rewards/ShopKitSlotElement.h"

struct ActionQuestData;

class QuestNotif : public Component {
 public:
  static QuestNotif* Show(const ActionQuestData& quest);
  void Click() { clicked.Raise(); }
  Event<> clicked;

  FIELDS(soloElement, premElement, defaultElement, notPremCardGO, premCardGO, lvl, text)
  OPERATIONS(Click)

 private:
  void Init(const ActionQuestData& quest);

  Ref<ShopKitSlotElement> soloElement, premElement, defaultElement;
  Ref<Element> notPremCardGO, premCardGO;
  Ref<Text> lvl, text;
};
