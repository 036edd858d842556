#include "services/local/LocalAnalytics.h"

#include "engine/base/Run.h"
#include "services/local/EventFile.h"
#include "services/local/OutsideWorld.h"

Task<Outcome<>> LocalAnalytics::Start() {
  auto outcome = co_await OutsideWorld::Get().Reach();
  isReady = outcome.has_value();
  co_return outcome;
}

void LocalAnalytics::Send(std::string event, NamedValues values) {
  Run::Get<EventFile>().Write("analytics", user, event, values);
}
