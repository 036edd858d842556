// All that one level of a bench brings, over the parcel that stands for it.
#pragma once
#include "hud/bubbles/BaseBubble.h"

class BenchGiftBubble : public BaseBubble {
 public:
  void Init(Element& followIcon, int benchLevel);
  void InitUI();
  void Hide();
  void OnHideAnimationEnd() { Owner().Destroy(); }

  void SetPosition() override;

  Ref<Element> bonusContainer;
  std::string hideTrigger, bonusRowPrefab;  // the template of a row
  FIELDS(bonusContainer, hideTrigger, bonusRowPrefab)
  OPERATIONS(OnHideAnimationEnd)

 private:
  Ref<Element> icon;
  int _benchLevel = 0;
};
