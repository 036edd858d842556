// Says which file of which bundle stands behind an address. Written by the packing step as JSON:
//
//   {"host": "https://CDN_PATH",
//    "bundles": {"sprites": {"file": "sprites-1c0f.zip", "size": 90210, "sha256": "…", "labels": []}},
//    "files": {"sprites/gem-stone.pixels": {"bundle": "sprites", "size": [192, 192]}},
//    "addresses": {"gem-stone": "sprites/gem-stone.pixels", "Icons/gem-stone.png":
//    "sprites/gem-stone.pixels"}}
#pragma once
#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include <nlohmann/json_fwd.hpp>

struct Catalogue {
  struct Bundle {
    std::string file;  // its name tells its content apart: a changed bundle has another
    int64_t size = 0;
    std::string sha256;
    std::vector<std::string> labels;  // what it can be downloaded by
  };
  struct File {
    std::string name, bundle;
    std::string properties;  // a JSON object
  };
  template <class T>
  using ByName = std::map<std::string, T, std::less<>>;

  std::string host;  // the address of the folder that offers downloads; of the game's own catalogue only
  ByName<Bundle> bundles;
  ByName<File> files;
  ByName<std::string> addresses;  // to files

  const File* Find(std::string_view address) const;

  static std::optional<Catalogue> Parse(std::string_view json);  // nothing (and logged) if it is none
  std::string Write() const;
};
