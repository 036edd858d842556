#include "hud/HardPopupWindow.h"

#include "engine/tasks/Loop.h"
#include "engine/ui/CentreOf.h"
#include "engine/ui/ScreenRoot.h"
#include "game/base/SettingsStorage.h"
#include "game/money/HardPopupHelper.h"

COMPONENT(HardPopupWindow)

void HardPopupWindow::PreInit() {
  GameWindow::PreInit();
  _count->SetText("+" + std::to_string(SettingsStorage::Get().GetBenchInstallHardPopupCount()));
  _adButton->Init(this, [this] { AdReward(); });
  StartRoutine(CountDown());
}

Routine<> HardPopupWindow::CountDown() {
  const double most = SettingsStorage::Get().GetBenchInstallHardWindowShowTime();
  for (double began = Time::Now(); Time::Now() < began + most; co_await NextFrame())
    _slider->fill = float(1 - (Time::Now() - began) / most);
  Hide();
}

// The gems are the player's even if the time has run out meanwhile.
void HardPopupWindow::AdReward() {
  Vector2 from = ScreenRoot::Get().Size() * .5f;
  if (IsAlive()) from = CentreOf(*_icon);
  if (IsAlive()) Hide();
  HardPopupHelper::Give(from);
}
