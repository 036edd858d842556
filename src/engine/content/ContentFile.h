// What an asset is made from. A type becomes a kind of asset by a static function
//
//   static std::shared_ptr<const Sprite> Read(const ContentFile& file);
//
// It returns nothing if the bytes are no such thing. It may run on any thread, so it uses nothing of the run.
#pragma once
#include <string>
#include <string_view>

#include <nlohmann/json_fwd.hpp>

struct ContentFile {
  std::string_view name;  // its path in the bundle; addresses may differ
  std::string_view bytes;
  const nlohmann::json& properties;  // an object: what the packing step says besides the bytes
};
