// Small counters over the HUD, which the developers' window shows and hides.
#pragma once
#include "engine/objects/Scene.h"
#include "engine/ui/Text.h"

class CheatFPSCounter : public Component, public Published<CheatFPSCounter> {
 public:
  void ChangeState() { Owner().SetActive(!Owner().IsActive()); }
  void OnFrame() override;
  FIELDS(fpsText)

 private:
  Ref<Text> fpsText;
  float _deltaTime = 0;
};

class CheatEarnedSoftCounter : public Component, public Published<CheatEarnedSoftCounter> {
 public:
  void ChangeState();
  void OnCreate() override;
  FIELDS(softText)

 private:
  void Show(double earned);
  Ref<Text> softText;
  double _earnedSoft = 0;
};
