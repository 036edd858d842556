#include "modules/content_management/RemoteContentTools.h"

#include <cmath>
#include <limits>

#include <fmt/ranges.h>

#include "engine/base/Lists.h"
#include "engine/base/Log.h"
#include "engine/base/Run.h"
#include "engine/base/Time.h"
#include "engine/content/ContentDownloads.h"
#include "engine/tasks/Loop.h"

namespace {

std::string LabelsToString(const ContentDownloadBatch& batch) {
  return fmt::format("{}", fmt::join(batch.Labels, ", "));
}

void Stop(ContentDownloadBatch& batch) {
  if (batch.IsRunning()) batch.TokenSource->Cancel();
}

}  // namespace

std::vector<RemoteContentTools::Batch> RemoteContentTools::FindBatches(const Labels& labels) const {
  std::vector<Batch> found;
  for (auto& batch : batches) {
    auto isAsked = [&](auto& label) { return Contains(labels, label); };
    if (std::ranges::any_of(batch->Labels, isAsked)) found.push_back(batch);
  }
  return found;
}

// In the order of the labels. Those that no batch has yet become one together.
std::vector<RemoteContentTools::Batch> RemoteContentTools::FindOrCreateBatches(const Labels& labels) {
  std::vector<Batch> found;
  Batch created;
  for (auto& label : labels) {
    auto known = FindBatches({label});
    if (known.empty()) {
      if (!created) batches.push_back(created = std::make_shared<ContentDownloadBatch>());
      created->Labels.push_back(label);
      known.push_back(created);
    }
    if (!Contains(found, known[0])) found.push_back(known[0]);
  }
  return found;
}

Task<> RemoteContentTools::DownloadByLabels(Labels labels, bool isGetOnlySize) {
  for (auto& batch : FindOrCreateBatches(labels)) co_await DownloadBatch(batch, isGetOnlySize);
  co_await NextFrame();
}

Task<> RemoteContentTools::DownloadBatch(Batch batch, bool isGetOnlySize) {
  auto labels = LabelsToString(*batch);
  Log::Info("[RemoteContent] labels:{} | isGetOnlySize:{} download init", labels,
            isGetOnlySize ? "True" : "False");
  co_await Until([batch] { return !batch->TokenSource || batch->IsRunning(); });  // a stopped run ends soon
  if (batch->IsComplete) {
    Log::Info("[RemoteContent] label:{} break, is already loaded", labels);
    co_return;
  }
  if (batch->IsRunning()) {
    Log::Info("[RemoteContent] label:{} break, loading is process", labels);
    if (!isGetOnlySize) batch->IsGetOnlySize = false;  // the run goes on to the download
    co_await Until([batch] { return !batch->IsRunning() || !batch->IsGetOnlySize; });
    co_return;
  }
  batch->Begin(isGetOnlySize, Time::RealNow());
  try {
    co_await GetContent(batch);
  } catch (const OperationCancelled&) {
    batch->IsError = true;
    Log::Info("[RemoteContent] label:{} stop download", labels);
  } catch (const std::exception& failure) {
    batch->IsError = true;
    catalogs.CheckAgain();
    Log::Error("[DownloadByLabel] Exception load:{}: {}", labels, failure.what());
  }
  batch->TokenSource.reset();
  if (batch->IsComplete) Log::Info("[RemoteContent] label:{} download content complete", labels);
  if (batch->IsGetOnlySize) {
    events.SendGetSizeRemoteContentDownload(batch->Labels);
  } else {
    events.SendFinalRemoteContentDownload(batch->Labels, batch->TotalBytes);
  }
}

Task<> RemoteContentTools::GetContent(Batch batch) {
  auto token = batch->TokenSource->Token();
  auto labels = LabelsToString(*batch);
  Log::Info("[RemoteContent] label:{} update catalogs", labels);
  co_await WithCancellation(catalogs.CheckForCatalogUpdates(), token);
  co_await Until([this] { return !catalogs.IsUpdating(); }, token);
  auto& downloads = ContentDownloads::Get();
  Log::Info("[RemoteContent] label:{} download content", labels);
  batch->TotalBytes = downloads.MissingBytes(batch->Labels);
  Log::Info("[RemoteContent] label:{} size:{}", labels, batch->TotalBytes);
  if (batch->TotalBytes > 0) {
    if (batch->IsGetOnlySize) {
      Log::Info("[RemoteContent] label:{} stop(IsGetOnlySize) download content size:{}", labels,
                batch->TotalBytes);
      co_return;
    }
    batch->HasRoom = downloads.HasRoomFor(batch->Labels);
    if (!batch->HasRoom) throw std::runtime_error("there is no room for it on the disk");
    events.SendStartRemoteContentDownload(batch->Labels, batch->TotalBytes);
    auto onProgress = [batch](int64_t downloadedBytes, int64_t totalBytes) {
      batch->Advance(downloadedBytes, totalBytes, Time::RealNow());
    };
    co_await downloads.Download(batch->Labels, onProgress, token);
  }
  batch->IsComplete = true;
}

void RemoteContentTools::StopDownloadByLabels(const Labels& labels) {
  for (auto& batch : FindBatches(labels)) Stop(*batch);
}

void RemoteContentTools::StopAllDownloads() {
  for (auto& batch : std::vector(batches)) Stop(*batch);
  Log::Info("[RemoteContent] stop all downloads");
}

void RemoteContentTools::RemoveInfoForLabels(const Labels& labels) {
  for (auto& batch : batches) {
    if (batch->IsComplete || batch->TokenSource) continue;
    std::erase_if(batch->Labels, [&](auto& label) { return Contains(labels, label); });
  }
  std::erase_if(batches, [](auto& batch) { return batch->Labels.empty(); });
}

DownloadingStatus RemoteContentTools::GetStatusDownloadingByLabels(const Labels& labels) const {
  auto found = FindBatches(labels);
  DownloadingStatus status{.isComplete = !found.empty()};
  for (auto& batch : found) {
    status.isProcessing |= batch->IsRunning();
    status.isComplete &= batch->IsComplete;
    status.hasRoom &= batch->HasRoom;
    status.totalBytes += batch->TotalBytes;
  }
  return status;
}

AggregateDownloadingStatus RemoteContentTools::GetAggregateStatusDownloading(const Labels& labels) const {
  AggregateDownloadingStatus status;
  auto found = FindBatches(labels);
  for (auto& batch : found) {
    bool isFailed = batch->IsError && !batch->IsComplete && !batch->IsDownloading();
    status.existDownloadProcessing |= batch->IsDownloading();
    status.existIsErrorDownloading |= isFailed;
    status.existReadyToStartDownloading |= isFailed || batch->IsWaiting();
    status.totalBytes += batch->TotalBytes;
    status.downloadedBytes += batch->DownloadedBytes;
    status.progress += batch->Progress / float(found.size());
    if (batch->IsDownloading()) status.speed += batch->Speed;
  }
  if (status.speed > 0) {
    double left = std::floor(double(status.totalBytes - status.downloadedBytes) / status.speed);
    status.timeLeft = int(std::min<double>(left, std::numeric_limits<int>::max()));
  }
  return status;
}

RemoteContentTools::Labels RemoteContentTools::GetAllLabelsForDownloading() const {
  Labels labels;
  for (auto& batch : batches) {
    if (batch->IsDownloading() || batch->IsWaiting()) {
      labels.insert(labels.end(), batch->Labels.begin(), batch->Labels.end());
    }
  }
  return labels;
}
