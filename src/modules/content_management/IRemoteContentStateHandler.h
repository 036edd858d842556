#pragma once
#include <cstdint>
#include <string>
#include <vector>

// Hears of every download, if the container knows it.
struct IRemoteContentStateHandler {
  virtual ~IRemoteContentStateHandler() = default;
  virtual void OnGetSizeDownload(const std::vector<std::string>& labels) = 0;
  virtual void OnStartDownload(const std::vector<std::string>& labels, int64_t totalBytes) = 0;
  virtual void OnFinalDownload(const std::vector<std::string>& labels, int64_t totalBytes) = 0;
};
