#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/tasks/Cancellation.h"

// Labels whose content is downloaded together, and how far that is.
struct ContentDownloadBatch {
  std::vector<std::string> Labels;
  std::optional<CancellationSource> TokenSource;  // while it runs
  bool IsGetOnlySize = false;                     // it runs, or ran, only to know the size
  float Progress = 0;                             // 0 to 1
  int64_t TotalBytes = 0;                         // still to be downloaded when it was measured
  int64_t DownloadedBytes = 0;
  double PrevProgressTime = 0;  // real time
  double Speed = 0;             // bytes a second
  int TimeLeft = 0;             // seconds
  bool IsComplete = false;      // the content is here
  bool IsError = false;         // the last run failed or was stopped
  bool HasRoom = true;          // false: the last run didn't begin, as the disk is too full

  bool IsRunning() const { return TokenSource && !TokenSource->Token().IsCancelled(); }
  bool IsDownloading() const { return IsRunning() && !IsGetOnlySize; }
  bool IsWaiting() const { return !IsComplete && !IsDownloading() && TotalBytes > 0; }

  void Begin(bool isGetOnlySize, double now);
  void Advance(int64_t downloadedBytes, int64_t totalBytes, double now);
};
