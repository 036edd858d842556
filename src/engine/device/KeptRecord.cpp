#include "engine/device/KeptRecord.h"

#include "engine/base/Files.h"
#include "engine/base/Log.h"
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
  if (!path.empty()) WriteFile(path, WriteJsonText(JsonMapping::Record, fields, 2));  // a line for each value
}
