// Something besides its level that makes a bench pay more. A tap tells all about it.
#pragma once
#include <functional>

#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"

struct EquipmentUserDataElement;

class UpgradeBubbleWidget : public Component {
 public:
  void InitWithItem(const EquipmentUserDataElement& equipmentData, std::function<void()> onClickAction);
  // He runs the bench's station or helps all; the coefficient is what he multiplies the income by.
  void InitWithManager(int managerId, double coefficient, std::function<void()> onClickAction);
  void Click() {
    if (_onClickAction) _onClickAction();
  }

  Ref<Picture> icon, background;
  Ref<Text> bonus;
  Ref<Picture> pinIcon;  // what the player can pay for him
  SpriteRef pinUpgradeSprite, pinAutomateSprite;
  FIELDS(icon, background, bonus, pinIcon, pinUpgradeSprite, pinAutomateSprite)
  OPERATIONS(Click)

 private:
  SpriteRef PinOf(int managerId) const;

  std::function<void()> _onClickAction;
};
