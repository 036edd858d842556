#include "engine/content/Content.h"

#include <filesystem>

#include <nlohmann/json.hpp>

#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/content/BundleReader.h"
#include "engine/tasks/Background.h"

Content::Content() {
  std::error_code failure;
  auto program = std::filesystem::read_symlink("/proc/self/exe", failure);
  Open(program.parent_path().parent_path() / "content");
}

Content::~Content() = default;

void Content::Open(const std::string& newFolder) {
  folder = newFolder;
  bundles.clear();
  loaded.clear();
  failed.clear();
  catalogue = {};
  auto text = ReadFile(folder + "/catalogue.json");
  if (!text) return Log::Error("There is no packed content in {}", folder);
  if (auto parsed = Catalogue::Parse(*text)) catalogue = std::move(*parsed);
}

bool Content::Has(std::string_view address) const { return catalogue.Find(address); }

std::expected<Content::Source, std::string> Content::Find(std::string_view address, Kind kind) {
  auto* file = catalogue.Find(address);
  if (!file) return std::unexpected("nothing has this address");
  auto& bundle = bundles[file->bundle];
  if (!bundle) {
    bundle = std::make_shared<BundleReader>(folder + "/" + catalogue.bundles[file->bundle].file);
  }
  return Source{file->name + " " + kind.type.name(), file->name, file->properties, bundle, kind};
}

std::expected<Content::AnyAsset, std::string> Content::Source::Read() const {
  auto bytes = bundle->Read(name);
  if (!bytes) return std::unexpected(bytes.error());
  auto asset = kind.read({name, *bytes, nlohmann::json::parse(properties)});
  if (!asset) return std::unexpected(name + " is of another kind");
  return asset;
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
