#pragma once
#include <utility>

#include "engine/container/Container.h"
#include "engine/tasks/AsyncExtensions.h"
#include "modules/content_management/IRemoteContentStateHandler.h"

// Tells what becomes of the downloads: the handlers hear everything, and who waits hears the next event of
// its kind, whatever its labels are.
class RemoteContentHandlerStateController {
 public:
  using Labels = std::vector<std::string>;

  explicit RemoteContentHandlerStateController(All<IRemoteContentStateHandler> handlers)
      : handlers(std::move(handlers)) {}

  void SendGetSizeRemoteContentDownload(const Labels& labels);
  void SendStartRemoteContentDownload(const Labels& labels, int64_t totalBytes);
  void SendFinalRemoteContentDownload(const Labels& labels, int64_t totalBytes);

  Task<Labels> WaitUntilGetSizeDownload(CancellationToken token) { return sizeKnown.Add(std::move(token)); }
  Task<Labels> WaitUntilStartDownload(CancellationToken token) { return started.Add(std::move(token)); }
  Task<Labels> WaitUntilFinalDownload(CancellationToken token) { return ended.Add(std::move(token)); }
  // With true for a size.
  Task<std::pair<bool, Labels>> WaitUntilGetSizeOrFinalDownload(CancellationToken token) {
    return sizeKnownOrEnded.Add(std::move(token));
  }

 private:
  template <class T>
  class Waiters {
   public:
    Task<T> Add(CancellationToken token) {
      sources.push_back(AsyncExtensions::WithCancellation(TaskSource<T>(), std::move(token)));
      return sources.back().GetTask();
    }
    void Complete(const T& result) {  // who waits again meanwhile waits for the next event
      for (auto& source : std::exchange(sources, {})) source.TrySetResult(result);
    }

   private:
    std::vector<TaskSource<T>> sources;
  };

  const All<IRemoteContentStateHandler> handlers;
  Waiters<Labels> sizeKnown, started, ended;
  Waiters<std::pair<bool, Labels>> sizeKnownOrEnded;
};
