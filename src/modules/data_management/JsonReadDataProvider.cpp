#include "modules/data_management/JsonReadDataProvider.h"

#include <nlohmann/json.hpp>

#include "engine/content/Content.h"
#include "engine/content/Document.h"

namespace DataManagement {

Task<bool> ReadTable(std::string tableName, std::function<void(Archive&)> fields) {
  auto document = co_await Content::Get().LoadAsync<Document>(tableName);
  if (!document) {
    Log::Error("[JsonReadDataProvider] table file {} not loaded from addressable", tableName);
    co_return false;
  }
  bool isBlank = document->text.find_first_not_of(" \t\r\n") == std::string::npos;
  auto json = isBlank ? Json() : Json::parse(document->text);
  if (json.is_null()) {
    Log::Error("[JsonReadDataProvider] table {} data not deserialized", tableName);
    co_return false;
  }
  ReadJson(json, JsonMapping::General, fields);
  co_return true;
}

}  // namespace DataManagement
