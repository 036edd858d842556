#include "engine/device/KeptRecord.h"

#include <nlohmann/json.hpp>

#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Run.h"
#include "engine/device/DeviceFolders.h"

bool ReadKeptFile(const std::string& name, const std::function<void(Archive&)>& fields) {
  auto path = DeviceFolders::Get().PathOf(name);
  auto text = path.empty() ? std::nullopt : ReadFile(path);
  if (!text) return false;
  try {
    ReadJsonText(*text, JsonMapping::Record, fields);
    return true;
  } catch (const std::exception& failure) {
    Log::Warning("{}: {}", path, failure.what());
    return false;
  }
}

void WriteKeptFile(const std::string& name, const std::function<void(Archive&)>& fields) {
  auto path = DeviceFolders::Get().PathOf(name);
  if (path.empty()) return;
  Json json;
  WriteJson(json, JsonMapping::Record, fields);
  WriteFile(path, json.dump(2, ' ', false, Json::error_handler_t::replace));  // a line for each value
}
