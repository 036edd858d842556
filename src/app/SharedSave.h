#pragma once
#include <optional>

#include "engine/base/Run.h"
#include "engine/tasks/Task.h"

namespace DataManagement {
class IStoragesContainer;
}

// The backend keeps one save for all devices of a player. Once another has played on, what this one has is
// old: it sends nothing more, and the player goes on from the newer save.
class SharedSave {
 public:
  static SharedSave& Get() { return Run::Get<SharedSave>(); }

  // Sends all that the player has, unless it is outdated or nobody can tell. False: it can still be sent.
  Task<bool> Send(DataManagement::IStoragesContainer& storagesContainer);
  // Asks whether another device has played on, and tells the player. None: the backend doesn't answer, or
  // nothing is sent any more.
  Task<std::optional<bool>> IsOutdated();

 private:
  Task<> StartAnew();

  bool hasJustStarted = true;
};
