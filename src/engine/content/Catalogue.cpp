#include "engine/content/Catalogue.h"

#include <nlohmann/json.hpp>

#include "engine/base/Json.h"
#include "engine/base/Log.h"

using nlohmann::json;

// The name comes from outside and must not lead out of the folder of the bundles.
static std::string BundleFile(const json& bundle) {
  std::string file = bundle.at("file");
  if (!file.ends_with(".zip") || file.contains('/')) throw std::runtime_error(file + " is no bundle's name");
  return file;
}

const Catalogue::File* Catalogue::Find(std::string_view address) const {
  auto name = addresses.find(address);
  if (name == addresses.end()) return nullptr;
  auto file = files.find(name->second);
  return file == files.end() ? nullptr : &file->second;
}

std::optional<Catalogue> Catalogue::Parse(std::string_view text) {
  try {
    auto document = json(ParseJson(text));
    Catalogue catalogue;
    catalogue.host = document.value("host", "");
    for (auto& [name, bundle] : document.at("bundles").items()) {
      catalogue.bundles[name] = {BundleFile(bundle), bundle.at("size"), bundle.at("sha256"),
                                 bundle.at("labels")};
    }
    for (auto& [name, file] : document.at("files").items()) {
      catalogue.files[name] = {name, file.at("bundle"), file.dump()};
    }
    catalogue.addresses = document.at("addresses").get<ByName<std::string>>();
    return catalogue;
  } catch (const std::exception& failure) {
    Log::Error("A content catalogue can't be read: {}", failure.what());
    return {};
  }
}

std::string Catalogue::Write() const {
  json document{
      {"host", host}, {"bundles", json::object()}, {"files", json::object()}, {"addresses", addresses}};
  for (auto& [name, bundle] : bundles) {
    document["bundles"][name] = {
        {"file", bundle.file}, {"size", bundle.size}, {"sha256", bundle.sha256}, {"labels", bundle.labels}};
  }
  for (auto& [name, file] : files) {
    document["files"][name] = file.properties.empty() ? json::object() : json::parse(file.properties);
    document["files"][name]["bundle"] = file.bundle;
  }
  return document.dump(1) + "\n";
}
