#include "modules/game_content/GameRemoteContentTools.h"

#include <fmt/ranges.h>

#include "engine/base/Log.h"
#include "game/restaurants/CityStorage.h"
#include "modules/game_content/GameContentManagementDataStorage.h"
#include "ui/ContentLoadingWarningWindow.h"
#include "ui/messages/OkInfoWindow.h"

namespace {

std::vector<std::string> LabelsOf(int levelId) {
  auto* city = CityStorage::Get().GetCityDataByLevel(levelId);
  return city ? city->addressableLabels : std::vector<std::string>();
}

}  // namespace

Task<> GameRemoteContentTools::CheckSilenceContent() {
  auto row = storages.Get<GameContentManagementDataStorage>()->GetByName("StartAppSilenceDownload");
  if (!row) throw std::runtime_error("no table tells what to download silently");
  std::vector<std::string> labels;
  int64_t contentSize = 0;
  for (auto& label : row->labels) {
    co_await remoteContent.DownloadByLabels({label}, true);
    auto status = remoteContent.GetStatusDownloadingByLabels({label});
    if (status.isProcessing || status.isComplete) continue;
    if (contentSize + status.totalBytes > PACKAGE_MAX_SIZE) break;
    labels.push_back(label);
    contentSize += status.totalBytes;
  }
  remoteContent.RemoveInfoForLabels(labels);  // they were measured one by one and are downloaded together
  if (labels.empty()) {
    Log::Info(
        "[RemoteContent][GameRemoteContentInitContext] CheckSilenceContent skip, no labels for download");
    co_return;
  }
  Log::Info(
      "[RemoteContent][GameRemoteContentInitContext] CheckSilenceContent download <{}> labels, {} bytes",
      fmt::join(labels, ", "), contentSize);
  remoteContent.DownloadByLabels(labels, false).Forget();
}

bool GameRemoteContentTools::CheckNeedDownloadGroupContent(int levelId) const {
  auto labels = LabelsOf(levelId);
  return !labels.empty() && !remoteContent.GetStatusDownloadingByLabels(labels).isComplete;
}

Task<> GameRemoteContentTools::CheckNeedAndWaitDownloadGroupContent(int levelId, CancellationToken token) {
  auto labels = LabelsOf(levelId);
  while (remoteContent.GetStatusDownloadingByLabels(labels).isProcessing) {
    co_await remoteContent.WaitUntilGetSizeOrFinalDownload(token);
  }
}

Task<> GameRemoteContentTools::DownloadContentGroups(int levelId, CancellationToken token) {
  constexpr int kNeedsRoom = 9336;
  auto labels = LabelsOf(levelId);
  co_await remoteContent.DownloadByLabels(labels, true);
  while (CheckNeedDownloadGroupContent(levelId)) {
    auto status = remoteContent.GetStatusDownloadingByLabels(labels);
    co_await ContentLoadingWarningWindow::ShowAsync(labels, status.totalBytes, !status.isProcessing,
                                                    WindowPriority::FromClick);
    if (status.isProcessing) {
      co_await CheckNeedAndWaitDownloadGroupContent(levelId, token);
    } else {
      if (auto* window = ContentLoadingWarningWindow::Get()) co_await window->WaitForUserConfirmDownload();
      co_await remoteContent.DownloadByLabels(labels, false);
      bool hasRoom = remoteContent.GetStatusDownloadingByLabels(labels).hasRoom;
      if (!hasRoom) co_await OkInfoWindow::ShowUntilRead(kNeedsRoom);
    }
  }
  if (auto* window = ContentLoadingWarningWindow::Get()) window->Hide();
}
