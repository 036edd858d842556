#include "storage/JsonHelper.h"

#include <filesystem>
#include <fstream>

#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "engine/content/Document.h"
#include "services/Settings.h"

namespace JsonHelper {

std::string ReadResource(const std::string& path) {
  auto document = Content::Get().Load<Document>(path);
  if (!document) throw std::runtime_error("there is no document " + path);
  return document->text;
}

void WriteFile(const std::string& fileName, const std::string& text) {
  std::string path = Settings::Get().home + "/" + fileName;
  Log::Error("{}", path);
  std::ofstream file(path, std::ios::binary | std::ios::trunc);
  if (!(file << text)) Log::Error("{} could not be written", path);
}

void CreateFileIfNotExists(const std::string& fileName) {
  std::string path = Settings::Get().home + "/" + fileName;
  if (!std::filesystem::exists(path)) std::ofstream{path};
}

}  // namespace JsonHelper
