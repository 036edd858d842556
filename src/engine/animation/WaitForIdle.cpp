#include "engine/animation/WaitForIdle.h"

#include <random>

#include "engine/base/Run.h"
#include "engine/tasks/Loop.h"

COMPONENT(WaitForIdle)

void WaitForIdle::OnEnable() { StartRoutine(StartIdle()); }

Routine<> WaitForIdle::StartIdle() {
  std::uniform_int_distribution milliseconds(0, 1499);
  co_await Seconds(milliseconds(Run::Get<std::minstd_rand>()) / 1000.);
  animator->SetTrigger("StartIdle");
}
