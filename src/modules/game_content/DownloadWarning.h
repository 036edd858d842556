#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "data/neighbours/Upward.h"
#include "engine/tasks/Task.h"

// What stands before the player while a place is downloaded.
struct DownloadWarning : Upward<DownloadWarning> {
  // Does nothing if it is there already.
  virtual Task<> ShowAsync(std::vector<std::string> /*labels*/, int64_t /*totalBytes*/,
                           bool /*isNeedLoadingConfirm*/) {
    return CompletedTask();
  }
  virtual Task<> WaitForUserConfirmDownload() { return CompletedTask(); }
  virtual void Hide() {}
};
