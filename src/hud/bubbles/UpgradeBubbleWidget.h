// Something besides its level that makes a bench pay more. A tap tells all about it.
#pragma once
#include <functional>

#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"

struct EquipmentUserDataElement;

class UpgradeBubbleWidget : public Component {
 public:
  void InitWithItem(const EquipmentUserDataElement& equipmentData, std::function<void()> onClickAction);
  void Click() {
    if (_onClickAction) _onClickAction();
  }

  Ref<Picture> icon, background;
  Ref<Text> bonus;
  FIELDS(icon, background, bonus)
  OPERATIONS(Click)

 private:
  std::function<void()> _onClickAction;
};
