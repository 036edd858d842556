#include "modules/content_management/RemoteContentHandlerStateController.h"

void RemoteContentHandlerStateController::SendGetSizeRemoteContentDownload(const Labels& labels) {
  for (auto* handler : handlers) handler->OnGetSizeDownload(labels);
  sizeKnown.Complete(labels);
  sizeKnownOrEnded.Complete({true, labels});
}

void RemoteContentHandlerStateController::SendStartRemoteContentDownload(const Labels& labels,
                                                                         int64_t totalBytes) {
  for (auto* handler : handlers) handler->OnStartDownload(labels, totalBytes);
  started.Complete(labels);
}

void RemoteContentHandlerStateController::SendFinalRemoteContentDownload(const Labels& labels,
                                                                         int64_t totalBytes) {
  for (auto* handler : handlers) handler->OnFinalDownload(labels, totalBytes);
  ended.Complete(labels);
  sizeKnownOrEnded.Complete({false, labels});
}
