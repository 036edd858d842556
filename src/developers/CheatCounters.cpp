#include "developers/CheatCounters.h"

#include <fmt/format.h>

#include "engine/base/Time.h"
#include "game/level/LevelHelper.h"
#include "level/LevelController.h"

COMPONENT(CheatFPSCounter)
COMPONENT(CheatEarnedSoftCounter)

void CheatFPSCounter::OnFrame() {
  _deltaTime += (Time::RealDelta() - _deltaTime) * .1f;
  if (_deltaTime > 0) fpsText->SetText(fmt::format("FPS: {:.0f}", 1 / _deltaTime));
}

void CheatEarnedSoftCounter::OnCreate() {
  LevelHelper::Get().OnCurrencyAdded.Subscribe(this, [this](double money) { Show(_earnedSoft + money); });
  LevelController::Get().OnLevelChanged.Subscribe(this, [this] { Owner().SetActive(false); });
}
void CheatEarnedSoftCounter::ChangeState() {
  Owner().SetActive(!Owner().IsActive());
  Show(0);
}
void CheatEarnedSoftCounter::Show(double earned) {
  _earnedSoft = earned;
  softText->SetText("Soft earned: " + Currency(CurrencyType::Soft, earned).ToString());
}
