#include "modules/content_management/RemoteCatalogActionsContext.h"

#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "engine/content/ContentDownloads.h"
#include "modules/content_management/RemoteContentUrls.h"

namespace {

constexpr double kTestSeconds = 5;  // the start of the game waits for it

}  // namespace

Task<> RemoteCatalogActionsContext::CheckForCatalogUpdates() {
  Log::Info("[RemoteContent] CatalogUpdated: {}", isUpdated ? "True" : "False");
  if (isUpdated) co_return;
  if (isUpdating) {
    Log::Info("[RemoteContent] Catalog update skip, update is processing");
    co_return;
  }
  isUpdating = true;
  Log::Info("[RemoteContent] CatalogUpdated START");
  co_await CheckCDNUrl();
  auto& downloads = ContentDownloads::Get();
  downloads.resolveAddress = [this](const std::string& address) { return EditWebUrl(address); };
  downloads.beforeRequest = EditWebRequestUrl;
  try {
    auto changed = co_await downloads.FindNewCatalogues();
    if (!changed.empty()) co_await downloads.UpdateCatalogues(changed);
    isUpdated = true;
  } catch (const std::exception& failure) {
    Log::Warning("[RemoteContent] CatalogUpdated error {}", failure.what());
  }
  isUpdating = false;
  Log::Info("[RemoteContent] catalog updated: {} FINAL", isUpdated ? "True" : "False");
}

Task<> RemoteCatalogActionsContext::CheckCDNUrl() {
  cdnUrl = RemoteContentUrls::MainCdn();
  auto answer = co_await HttpClient::Get().Send({.url = RemoteContentUrls::PathTestResource(cdnUrl),
                                                 .method = HttpRequest::Head,
                                                 .timeoutSeconds = kTestSeconds});
  if (!answer.IsSuccess()) {
    Log::Warning("[RemoteContent] CheckCDNUrl error:{}", answer.error);
    cdnUrl = RemoteContentUrls::AdditionalCdn();
  }
  Log::Info("[RemoteContent] CheckCDNUrl selected url:{}", cdnUrl);
}

std::string RemoteCatalogActionsContext::EditWebUrl(const std::string& address) const {
  static constexpr std::string_view kHost = "CDN_PATH";
  auto place = address.starts_with("http") ? address.find(kHost) : std::string::npos;
  if (place == std::string::npos) return address;
  return HostUrl(cdnUrl, address.substr(place + kHost.size() + 1));
}

// No cache on the way may answer with an old catalogue.
void RemoteCatalogActionsContext::EditWebRequestUrl(std::string& url) {
  if (url.ends_with(".json") || url.ends_with(".hash")) url += fmt::format("?pc={}", Time::DeviceUtc());
  Log::Info("[RemoteContent] WebRequestOverride => {}", url);
}
