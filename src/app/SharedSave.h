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
  // True: another device has played on. The player is told, and this game starts anew. None: the backend
  // doesn't answer, or nothing is sent any more.
  Task<std::optional<bool>> EndIfOutdated();

 private:
  Task<> StartAnew();

  bool hasJustStarted = true;
};
