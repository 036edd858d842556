#include "ui/ContentLoadingWarningWindow.h"

#include <cmath>

#include <fmt/format.h>

#include "engine/tasks/Loop.h"
#include "modules/content_management/IRemoteContentTools.h"

COMPONENT(ContentLoadingWarningWindow)

namespace {

constexpr double kRefreshSeconds = 0.2;

std::string Megabytes(int64_t bytes) {
  return fmt::format("{:g}", std::nearbyint(double(bytes) / (1 << 20) * 10) / 10);
}

}  // namespace

Task<> ContentLoadingWarningWindow::ShowAsync(std::vector<std::string> labels, int64_t totalBytes,
                                              bool isNeedLoadingConfirm, WindowPriority priority) {
  co_await Open(priority, [&](auto& window) {
    window._labels = labels;
    window._totalBytes = totalBytes;
    window._isNeedLoadingConfirm = isNeedLoadingConfirm;
  });
}

void ContentLoadingWarningWindow::PreInit() {
  GameWindow::PreInit();
  contentSizeText->SetText(Megabytes(_totalBytes) + "MB");
  ShowState(_isNeedLoadingConfirm);
}

Task<> ContentLoadingWarningWindow::WaitForUserConfirmDownload() {
  confirmation = {};
  ShowState(true);
  return confirmation.GetTask();
}

void ContentLoadingWarningWindow::Confirm() {
  ShowState(false);
  confirmation.TrySetResult();
}

void ContentLoadingWarningWindow::ShowState(bool isAsking) {
  sizeHolder->SetActive(isAsking);
  confirmLabel->SetActive(isAsking);
  progressBar->SetActive(!isAsking);
  loadingIndicator->SetActive(!isAsking);
  confirmButton->SetInteractable(isAsking);
  confirmButtonImage->tint = isAsking ? activeButtonColor : inactiveButtonColor;
  refreshing.Stop();
  if (!isAsking) refreshing = StartRoutine(ShowProgress());
}

Routine<> ContentLoadingWarningWindow::ShowProgress() {
  for (;; co_await Seconds(kRefreshSeconds)) {
    auto status = IRemoteContentTools::Get().GetAggregateStatusDownloading(_labels);
    fillImage->fill = status.progress;
    downloadProgressText->SetText(
        fmt::format("{}/{}Mb", Megabytes(status.downloadedBytes), Megabytes(status.totalBytes)));
  }
}

void ContentLoadingWarningWindow::OnHide() {
  GameWindow::OnHide();
  confirmation.TrySetResult();  // nobody waits for a window that has gone
}
