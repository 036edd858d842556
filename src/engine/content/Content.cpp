#include "engine/content/Content.h"

#include <filesystem>

#include <nlohmann/json.hpp>

#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Run.h"
#include "engine/content/BundleReader.h"
#include "engine/device/DeviceFolders.h"
#include "engine/tasks/Background.h"

Content::Content() {
  auto folder = DeviceFolders::Get().content;
  if (folder.empty()) {
    std::error_code failure;
    auto program = std::filesystem::read_symlink("/proc/self/exe", failure);
    folder = program.parent_path().parent_path() / "content";
  }
  Open(folder);
}

Content::~Content() = default;

void Content::Open(const std::string& folder) {
  loaded.clear();
  failed.clear();
  builtIn = Shelf(folder);
  if (builtIn.catalogue.bundles.empty()) Log::Error("There is no packed content in {}", folder);
  OpenDownloads();
}

void Content::OpenDownloads() {
  auto& cache = DeviceFolders::Get().cache;
  downloads.OpenBundles();
  replaced.push_front(std::exchange(downloads, cache.empty() ? Shelf() : Shelf(cache + "/content")));
}

Content::Shelf::Shelf(const std::string& folder) : folder(folder) {
  auto text = ReadFile(folder + "/catalogue.json");
  if (auto parsed = text ? Catalogue::Parse(*text) : std::nullopt) catalogue = std::move(*parsed);
  OpenBundles();
}

void Content::Shelf::OpenBundles() {
  for (auto& [name, bundle] : catalogue.bundles) FindBundle(bundle.file);
}

std::shared_ptr<BundleReader> Content::Shelf::FindBundle(const std::string& file) {
  auto& bundle = bundles[file];
  if (!bundle) bundle = BundleReader::Open(folder + "/" + file);
  return bundle;
}

std::vector<Content::Shelf*> Content::Shelves() {
  std::vector<Shelf*> shelves{&downloads, &builtIn};
  for (auto& shelf : replaced) shelves.push_back(&shelf);
  return shelves;
}

std::shared_ptr<BundleReader> Content::FindBundle(const std::string& file) {
  // Most came with the game and are open. The others would look on the disk each time.
  if (auto bundle = builtIn.FindBundle(file)) return bundle;
  for (auto* shelf : Shelves()) {
    if (auto bundle = shelf->FindBundle(file)) return bundle;
  }
  return nullptr;
}

bool Content::IsHere(const Catalogue::Bundle& bundle) { return FindBundle(bundle.file) != nullptr; }

bool Content::Has(std::string_view address) const {
  return builtIn.catalogue.Find(address) || downloads.catalogue.Find(address);
}

std::expected<Content::Source, std::string> Content::Find(std::string_view address, Kind kind) {
  std::string reason = "nothing has this address";
  for (auto* shelf : Shelves()) {
    auto* file = shelf->catalogue.Find(address);
    if (!file) continue;
    auto& bundle = shelf->catalogue.bundles[file->bundle].file;
    auto key = bundle + "/" + file->name + " " + kind.type.name();
    if (auto reader = FindBundle(bundle)) return Source{key, file->name, file->properties, reader, kind};
    reason = "its bundle " + file->bundle + " is not downloaded";
  }
  return std::unexpected(reason);
}

std::expected<Content::AnyAsset, std::string> Content::Source::Read() const {
  auto bytes = bundle->Read(name);
  if (!bytes) return std::unexpected(bytes.error());
  try {
    auto asset = kind.read({name, *bytes, nlohmann::json::parse(properties)});
    if (!asset) return std::unexpected(name + " is of another kind");
    return asset;
  } catch (const std::exception& mistake) {
    return std::unexpected(name + ": " + mistake.what());
  }
}

Content::AnyAsset Content::Load(std::string_view address, Kind kind) {
  auto source = Find(address, kind);
  if (!source) return Fail(address, source.error());
  if (auto known = loaded[source->key].lock()) return known;
  auto asset = source->Read();
  return asset ? Keep(source->key, *asset) : Fail(address, asset.error());
}

Task<Content::AnyAsset> Content::LoadAsync(std::string address, Kind kind) {
  auto source = Find(address, kind);
  if (!source) co_return Fail(address, source.error());
  if (auto known = loaded[source->key].lock()) co_return known;
  auto reading = loading.find(source->key);
  if (reading == loading.end()) {
    reading = loading.emplace(source->key, InBackground([source = *source] { return source.Read(); })).first;
  }
  auto asset = co_await Task(reading->second);
  loading.erase(source->key);
  co_return asset ? Keep(source->key, *asset) : Fail(address, asset.error());
}

Content::AnyAsset Content::Keep(const std::string& key, AnyAsset asset) {
  // Somebody may have loaded it while a worker was reading it.
  auto& place = loaded[key];
  if (auto known = place.lock()) return known;
  place = asset;
  if (loaded.size() >= sweepAt) {
    std::erase_if(loaded, [](auto& entry) { return entry.second.expired(); });
    sweepAt = std::max<size_t>(256, loaded.size() * 2);
  }
  return asset;
}

Content::AnyAsset Content::Fail(std::string_view address, std::string_view reason) {
  if (failed.emplace(address).second) Log::Error("Content \"{}\" can't be loaded: {}", address, reason);
  return nullptr;
}
