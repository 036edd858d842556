// How far a chest has come on its way to the next better one.
#pragma once
#include "engine/ui/Bar.h"
#include "engine/ui/Text.h"

struct ChestData;
struct ShopSlotData;

class FreeChestWidget : public Component {
 public:
  // The slot gives the pause after each free chest; without one there is no countdown.
  void Init(const ChestData& chest, const ShopSlotData* slot = nullptr);
  void CheckState();

  FIELDS(needTimer, progress, defaultState, maxState, lvl, counter, smallTimerGO, smallTimer)

 private:
  Routine<> Refresh();
  void ShowTimer();

  bool needTimer = false;
  Ref<Bar> progress;
  Ref<Element> defaultState, maxState, smallTimerGO;
  Ref<Text> lvl, counter, smallTimer;
  const ChestData* _data = nullptr;
  const ShopSlotData* _slot = nullptr;
};
