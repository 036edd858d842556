#include "engine/ui/Toggle.h"

#include "engine/input/Touchable.h"

COMPONENT(Toggle)
COMPONENT(ToggleGroup)

void Toggle::OnCreate() {
  group = Owner().FindAbove<ToggleGroup>();
  isOn = startsOn;
  isOn.Subscribe(this, [this](bool now) {
    if (on) on->SetActive(now);
    if (off) off->SetActive(!now);
    if (!group) return;
    if (now) {
      Ref<Toggle> last = group->chosen;
      group->chosen = Ref(this);
      if (last && last != Ref(this)) last->isOn = false;
    } else if (group->chosen.Get() == Ref(this)) {
      group->chosen = Ref<Toggle>();
    }
  });
  Touchable::Of(Owner()).clicked.Subscribe(this, [this](const Touch&) {
    if (!isOn || !group || group->mayBeNone) isOn = !isOn;
  });
}
