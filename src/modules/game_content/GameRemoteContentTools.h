#pragma once
#include "modules/content_management/IRemoteContentTools.h"
#include "modules/data_management/IStoragesContainer.h"
#include "modules/game_content/IGameRemoteContentTools.h"

class GameRemoteContentTools : public IGameRemoteContentTools {
 public:
  static constexpr int64_t PACKAGE_MAX_SIZE = 50 << 20;  // bytes that may be downloaded unasked

  GameRemoteContentTools(IRemoteContentTools& remoteContent, DataManagement::IStoragesContainer& storages)
      : remoteContent(remoteContent), storages(storages) {}

  Task<> Init() override { return remoteContent.CheckForCatalogUpdates(); }
  Task<> CheckSilenceContent() override;
  bool CheckNeedDownloadGroupContent(int levelId) const override;
  Task<> CheckNeedAndWaitDownloadGroupContent(int levelId, CancellationToken token) override;
  Task<> DownloadContentGroups(int levelId, CancellationToken token) override;

 private:
  IRemoteContentTools& remoteContent;
  DataManagement::IStoragesContainer& storages;
};
