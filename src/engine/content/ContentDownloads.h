// Content that does not come with the game: a content host offers a catalogue of it, and its bundles are
// downloaded by label into the cache. From then on Content finds what they hold.
#pragma once
#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Run.h"
#include "engine/content/Catalogue.h"
#include "engine/tasks/Task.h"

class ContentDownloads {
 public:
  static ContentDownloads& Get() { return Run::Get<ContentDownloads>(); }

  // Catalogues name their host by a token. The first turns such an address into one that can be asked, the
  // second may still change each request.
  std::function<std::string(const std::string& address)> resolveAddress;
  std::function<void(std::string& url)> beforeRequest;

  // The addresses of the catalogues that the host has in a newer version. These tasks fail when the host
  // does.
  Task<std::vector<std::string>> FindNewCatalogues();
  Task<> UpdateCatalogues(std::vector<std::string> addresses);

  // What of the labels' content must still be downloaded, in bytes. Fails for a label that no catalogue has.
  int64_t MissingBytes(const std::vector<std::string>& labels);

  // What is still to come fits on the disk, and leaves the player's records their room.
  bool HasRoomFor(const std::vector<std::string>& labels);

  using Progress = std::function<void(int64_t downloadedBytes, int64_t totalBytes)>;
  // Cancelled or interrupted, it goes on from there the next time.
  Task<> Download(std::vector<std::string> labels, Progress onProgress = {}, CancellationToken token = {});

 private:
  std::vector<Catalogue::Bundle> MissingBundles(const std::vector<std::string>& labels);
  Task<> Fetch(Catalogue::Bundle bundle, Progress onProgress, CancellationToken token);
  std::string UrlOf(const std::string& address) const;

  // Files of bundles, each alive as long as somebody fetches it.
  std::map<std::string, std::weak_ptr<void>> fetching;
};
