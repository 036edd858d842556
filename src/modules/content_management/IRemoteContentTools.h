#pragma once
#include <cstdint>
#include <string>
#include <utility>
#include <vector>

#include "engine/tasks/Task.h"
#include "modules/Facade.h"

struct DownloadingStatus {
  bool isProcessing = false;  // a size that is being measured counts too
  bool isComplete = false;
  bool hasRoom = true;  // false: the last download didn't begin, as the disk is too full
  int64_t totalBytes = 0;
};

struct AggregateDownloadingStatus {
  float progress = 0;  // 0 to 1
  int64_t totalBytes = 0, downloadedBytes = 0;
  double speed = 0;  // bytes a second
  int timeLeft = 0;  // seconds
  bool existDownloadProcessing = false;
  bool existReadyToStartDownloading = false;
  bool existIsErrorDownloading = false;
};

// Updates the catalogue of remote content and downloads what is asked for by label. Nothing here fails: the
// status tells how it went.
struct IRemoteContentTools : Facade<IRemoteContentTools> {
  using Labels = std::vector<std::string>;

  virtual bool IsCatalogsUpdated() const = 0;
  virtual Task<> CheckForCatalogUpdates() = 0;

  // Ends when it is done, at once for what is being downloaded already.
  virtual Task<> DownloadByLabels(Labels labels, bool isGetOnlySize) = 0;
  virtual void StopDownloadByLabels(const Labels& labels) = 0;
  virtual void StopAllDownloads() = 0;
  virtual void RemoveInfoForLabels(const Labels& labels) = 0;  // unless they are complete or on their way

  virtual DownloadingStatus GetStatusDownloadingByLabels(const Labels& labels) const = 0;
  virtual AggregateDownloadingStatus GetAggregateStatusDownloading(const Labels& labels) const = 0;
  virtual Labels GetAllLabelsForDownloading() const = 0;  // those on their way and those that wait for it

  // The next event of that kind; it tells its labels.
  virtual Task<Labels> WaitUntilGetSizeDownload(CancellationToken token) = 0;
  virtual Task<Labels> WaitUntilStartDownload(CancellationToken token) = 0;
  virtual Task<Labels> WaitUntilFinalDownload(CancellationToken token) = 0;
  virtual Task<std::pair<bool, Labels>> WaitUntilGetSizeOrFinalDownload(CancellationToken token) = 0;
};
