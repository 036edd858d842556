#include "modules/gameplay_components/GlobalAppState.h"

#include "engine/base/Log.h"
#include "engine/tasks/Loop.h"
#include "game/base/ServerTime.h"
#include "modules/gameplay_components/FollowedApplication.h"

int GlobalAppState::Time() { return Utility::GetUnixTime(); }

int GlobalAppState::CheatTime() { return Utility::CheatTime(); }

Routine<> GlobalAppState::FollowApplication() {
  Event<bool>* resumed = nullptr;
  co_await Until([&] { return (resumed = FollowedApplication::Get().ResumeEvent()) != nullptr; });
  resuming = resumed->Subscribe([this](bool isFocus) { SetPause(!isFocus); });
}

void GlobalAppState::SetPause(bool pause) {
  isPause = pause;
  Log::Info("[GlobalAppState] SetPause: {}", pause ? "True" : "False");
}
