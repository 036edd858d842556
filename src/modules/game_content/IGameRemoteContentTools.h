#pragma once
#include "engine/tasks/Task.h"
#include "modules/Facade.h"

// Knows what each level needs of the remote content, and downloads it in time. A level's content is that of
// its city.
struct IGameRemoteContentTools : Facade<IGameRemoteContentTools> {
  virtual Task<> Init() = 0;                 // gets the newest catalogue
  virtual Task<> CheckSilenceContent() = 0;  // starts a download in the background

  virtual bool CheckNeedDownloadGroupContent(int levelId) const = 0;
  // For a download that is under way. It may have failed.
  virtual Task<> CheckNeedAndWaitDownloadGroupContent(int levelId, CancellationToken token) = 0;
  // In front of the player, who confirms it. Ends when everything is here.
  virtual Task<> DownloadContentGroups(int levelId, CancellationToken token) = 0;
};
