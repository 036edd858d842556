// Over a station of a progress event: a clock while it produces, then a button that collects. While that is
// out of sight, the pointer at the screen's edge shows it.
#pragma once
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "hud/PointerController.h"

class BenchTableProgressEvent;

class ProgressEventBenchProductionBubble : public PointerTracker {
 public:
  static void Show(BenchTableProgressEvent& table);
  static ProgressEventBenchProductionBubble* Of(const BenchTableProgressEvent& table);

  BenchTableProgressEvent& Table() const { return *table; }
  bool HasProductionToReceive() const;
  void OnFrame() override;
  void OnCycleButtonClick();

  double Weight() const override;
  std::string Icon() const override;
  Vector3 MovingClickPoint() const override;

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
