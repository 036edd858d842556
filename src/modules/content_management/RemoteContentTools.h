#pragma once
#include <memory>

#include "modules/content_management/ContentDownloadBatch.h"
#include "modules/content_management/IRemoteContentTools.h"
#include "modules/content_management/RemoteCatalogActionsContext.h"
#include "modules/content_management/RemoteContentHandlerStateController.h"

class RemoteContentTools : public IRemoteContentTools {
 public:
  RemoteContentTools(RemoteCatalogActionsContext& catalogs, RemoteContentHandlerStateController& events)
      : catalogs(catalogs), events(events) {}

  bool IsCatalogsUpdated() const override { return catalogs.IsUpdated(); }
  Task<> CheckForCatalogUpdates() override { return catalogs.CheckForCatalogUpdates(); }

  Task<> DownloadByLabels(Labels labels, bool isGetOnlySize) override;
  void StopDownloadByLabels(const Labels& labels) override;
  void StopAllDownloads() override;
  void RemoveInfoForLabels(const Labels& labels) override;

  DownloadingStatus GetStatusDownloadingByLabels(const Labels& labels) const override;
  AggregateDownloadingStatus GetAggregateStatusDownloading(const Labels& labels) const override;
  Labels GetAllLabelsForDownloading() const override;

  Task<Labels> WaitUntilGetSizeDownload(CancellationToken token) override {
    return events.WaitUntilGetSizeDownload(std::move(token));
  }
  Task<Labels> WaitUntilStartDownload(CancellationToken token) override {
    return events.WaitUntilStartDownload(std::move(token));
  }
  Task<Labels> WaitUntilFinalDownload(CancellationToken token) override {
    return events.WaitUntilFinalDownload(std::move(token));
  }
  Task<std::pair<bool, Labels>> WaitUntilGetSizeOrFinalDownload(CancellationToken token) override {
    return events.WaitUntilGetSizeOrFinalDownload(std::move(token));
  }

 private:
  using Batch = std::shared_ptr<ContentDownloadBatch>;

  std::vector<Batch> FindBatches(const Labels& labels) const;
  std::vector<Batch> FindOrCreateBatches(const Labels& labels);
  Task<> DownloadBatch(Batch batch, bool isGetOnlySize);
  Task<> GetContent(Batch batch);

  RemoteCatalogActionsContext& catalogs;
  RemoteContentHandlerStateController& events;
  std::vector<Batch> batches;  // a label is in one of them at most
};
