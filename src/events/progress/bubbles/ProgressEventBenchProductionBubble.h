// Over a station of a progress event: a clock while it produces, then a button that collects.
#pragma once
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "hud/bubbles/BaseBubble.h"

class BenchTableProgressEvent;

class ProgressEventBenchProductionBubble : public BaseBubble {
 public:
  static void Show(BenchTableProgressEvent& table);

  BenchTableProgressEvent& Table() const { return *table; }
  bool HasProductionToReceive() const;
  void OnFrame() override;
  void OnCycleButtonClick();

  Ref<Element> buttonView, clockView, goldButton, TutorialRect;
  Ref<Text> goldCountText;
  Ref<Picture> clock;
  Colour automatedColor, nonAutomatedColor;
  FIELDS(buttonView, clockView, goldButton, TutorialRect, goldCountText, clock, automatedColor,
         nonAutomatedColor)
  OPERATIONS(OnCycleButtonClick)

 private:
  Ref<BenchTableProgressEvent> table;
};
