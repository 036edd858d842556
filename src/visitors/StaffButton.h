// The guest cook offers his help here; while he works, the ring shows for how long.
#pragma once
#include "engine/objects/Scene.h"
#include "engine/ui/Element.h"
#include "hud/HudAdButton.h"

class StaffButton : public Component, public Published<StaffButton> {
 public:
  bool IsShowingAdState() const;
  const SpriteRef& GetWorkerIcon() const { return _icon->GetSprite(); }

  void OnCreate() override;
  void OnClick();

  Ref<HudAdButton> _hudAdButton;
  Ref<Element> _adIcon;
  Ref<Picture> _adWaitFillRing, _workingFillRing, _icon;
  FIELDS(_hudAdButton, _adIcon, _adWaitFillRing, _workingFillRing, _icon)
  OPERATIONS(OnClick)

 private:
  void Refresh();
};
