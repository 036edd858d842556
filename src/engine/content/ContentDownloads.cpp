#include "engine/content/ContentDownloads.h"

#include <algorithm>
#include <filesystem>
#include <stdexcept>

#include "engine/base/Cipher.h"
#include "engine/base/Files.h"
#include "engine/base/Lists.h"
#include "engine/base/Run.h"
#include "engine/content/Content.h"
#include "engine/net/HttpClient.h"
#include "engine/tasks/Background.h"
#include "engine/tasks/Loop.h"

namespace fs = std::filesystem;

namespace {

std::string CacheFile(const std::string& name) {
  auto& folder = Content::Get().DownloadFolder();
  if (folder.empty()) throw std::runtime_error("there is no folder for downloads");
  fs::create_directories(folder);
  return folder + "/" + name;
}

std::string Unchecked(const Catalogue::Bundle& bundle) { return CacheFile(bundle.file) + ".unchecked"; }

void ThrowFailure(const std::string& url, const std::string& reason) {
  throw std::runtime_error(url + " can't be downloaded: " + reason);
}

Task<std::string> ReadText(std::string url) {
  auto response = co_await HttpClient::Get().Send({.url = url});
  if (!response.IsSuccess()) ThrowFailure(url, response.error);
  co_return response.body;
}

// Unfinished downloads of these bundles stay too.
void RemoveBundlesBut(const Catalogue::ByName<Catalogue::Bundle>& kept) {
  for (auto& entry : fs::directory_iterator(fs::path(CacheFile("")))) {
    std::string name = entry.path().filename();
    auto isKept = [&](auto& bundle) { return name.starts_with(bundle.second.file); };
    if (name != "catalogue.json" && std::ranges::none_of(kept, isKept)) fs::remove(entry);
  }
}

}  // namespace

std::string ContentDownloads::UrlOf(const std::string& address) const {
  auto url = resolveAddress ? resolveAddress(address) : address;
  // A host that brought its own scheme: "https://http://127.0.0.1:8080/catalogue.json".
  url = url.substr(url.rfind("http", url.rfind("://")));
  if (beforeRequest) beforeRequest(url);
  return url;
}

Task<std::vector<std::string>> ContentDownloads::FindNewCatalogues() {
  std::vector<std::string> changed;
  auto& host = Content::Get().BuiltIn().host;
  if (host.empty()) co_return changed;
  auto known = ReadFile(CacheFile("catalogue.json")).value_or("");
  auto newest = co_await ReadText(UrlOf(host + "/catalogue.hash"));
  if (newest != Sha256Hex(known)) changed.push_back(host + "/catalogue.json");
  co_return changed;
}

Task<> ContentDownloads::UpdateCatalogues(std::vector<std::string> addresses) {
  for (auto& address : addresses) {
    auto text = co_await ReadText(UrlOf(address));
    if (!Catalogue::Parse(text)) ThrowFailure(address, "it is no catalogue");
    WriteFile(CacheFile("catalogue.json"), text);
  }
  auto& content = Content::Get();
  content.OpenDownloads();
  RemoveBundlesBut(content.Downloads().bundles);
}

std::vector<Catalogue::Bundle> ContentDownloads::MissingBundles(const std::vector<std::string>& labels) {
  auto& content = Content::Get();
  std::vector<Catalogue::Bundle> missing;
  for (auto& label : labels) {
    bool isKnown = false;
    for (auto* catalogue : {&content.BuiltIn(), &content.Downloads()}) {
      for (auto& [name, bundle] : catalogue->bundles) {
        if (!Contains(bundle.labels, label)) continue;
        isKnown = true;
        if (!content.IsHere(bundle) && !Contains(missing, bundle.file, &Catalogue::Bundle::file)) {
          missing.push_back(bundle);
        }
      }
    }
    if (!isKnown) throw std::runtime_error("no content has the label " + label);
  }
  return missing;
}

int64_t ContentDownloads::MissingBytes(const std::vector<std::string>& labels) {
  int64_t bytes = 0;
  for (auto& bundle : MissingBundles(labels)) bytes += bundle.size;
  return bytes;
}

bool ContentDownloads::HasRoomFor(const std::vector<std::string>& labels) {
  constexpr int64_t kSpare = 20 << 20;
  int64_t needed = kSpare;
  for (auto& bundle : MissingBundles(labels)) {
    std::error_code isNew;
    auto begun = fs::file_size(Unchecked(bundle) + ".part", isNew);
    needed += bundle.size - (isNew ? 0 : int64_t(begun));
  }
  return int64_t(fs::space(CacheFile("")).available) >= needed;
}

Task<> ContentDownloads::Download(std::vector<std::string> labels, Progress onProgress,
                                  CancellationToken token) {
  int64_t total = MissingBytes(labels), before = 0;
  for (auto& bundle : MissingBundles(labels)) {
    auto report = [&](int64_t bytes, int64_t) {
      if (onProgress) onProgress(before + bytes, total);
    };
    co_await Fetch(bundle, report, token);
    before += bundle.size;
  }
}

Task<> ContentDownloads::Fetch(Catalogue::Bundle bundle, Progress onProgress, CancellationToken token) {
  auto& content = Content::Get();
  auto isFree = [&] { return fetching[bundle.file].expired(); };
  co_await Until(isFree, token);
  if (content.IsHere(bundle)) co_return;
  auto mark = std::make_shared<int>();
  fetching[bundle.file] = mark;

  auto url = UrlOf(content.BuiltIn().host + "/" + bundle.file);
  auto file = CacheFile(bundle.file), unchecked = Unchecked(bundle);
  auto response = co_await HttpClient::Get().Download(url, unchecked, std::move(onProgress), token);
  if (!response.IsSuccess()) ThrowFailure(url, response.error);
  auto hash = co_await InBackground([unchecked] { return Sha256Hex(ReadFile(unchecked).value_or("")); });
  if (hash != bundle.sha256) {
    fs::remove(unchecked);
    ThrowFailure(url, "it is damaged");
  }
  fs::rename(unchecked, file);
}
