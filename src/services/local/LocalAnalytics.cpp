#include "services/local/LocalAnalytics.h"

#include "engine/base/Run.h"
#include "services/local/EventFile.h"
#include "services/local/OutsideWorld.h"

Task<Outcome<>> LocalAnalytics::Start() { return Run::Get<OutsideWorld>().Reach(); }

void LocalAnalytics::Send(std::string event, NamedValues values) {
  Run::Get<EventFile>().Write("analytics", user, event, values);
}
