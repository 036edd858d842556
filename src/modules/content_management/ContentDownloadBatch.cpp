#include "modules/content_management/ContentDownloadBatch.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/tasks/Loop.h"

void ContentDownloadBatch::Begin(bool isGetOnlySize, double now) {
  TokenSource.emplace(Loop::ExitToken());
  IsGetOnlySize = isGetOnlySize;
  Progress = 0;
  DownloadedBytes = 0;
  PrevProgressTime = now;
  Speed = 0;
  TimeLeft = 0;
  IsError = false;
  HasRoom = true;
}

void ContentDownloadBatch::Advance(int64_t downloadedBytes, int64_t totalBytes, double now) {
  if (!IsRunning() || downloadedBytes < 1 || totalBytes < 1) return;
  Progress = float(double(downloadedBytes) / double(totalBytes));
  TotalBytes = totalBytes;
  double seconds = now - PrevProgressTime;
  int64_t bytes = downloadedBytes - DownloadedBytes;
  if (seconds <= 0 || bytes < 1) return;
  DownloadedBytes = downloadedBytes;
  PrevProgressTime = now;
  Speed = double(bytes) / seconds;
  double left = std::nearbyint(double(totalBytes - downloadedBytes) / Speed);
  TimeLeft = int(std::min<double>(left, std::numeric_limits<int>::max()));
}
