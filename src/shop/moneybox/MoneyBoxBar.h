// How full the money box is, wherever that is shown: a bar with a mark from where it can be opened, and a
// sentence.
#pragma once
#include "engine/ui/Bar.h"
#include "engine/ui/Text.h"

class MoneyBoxBar : public Component {
 public:
  void OnCreate() override;

  FIELDS(currentStateLocale, currentCount, minCount, maxCount, fillImage, separatorRectTransform,
         notEnoughState, enoughState, completeState)

 private:
  void Refresh();

  Ref<Text> currentStateLocale, currentCount, minCount, maxCount;
  Ref<Bar> fillImage;
  Ref<Element> separatorRectTransform;
  int notEnoughState = 0, enoughState = 0, completeState = 0;  // texts
};
