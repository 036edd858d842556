#include "storage/RemoteRows.h"

#include <map>

#include <nlohmann/json.hpp>

#include "storage/JsonHelper.h"

void RemoteRows::Complete(Json& rows, const std::string& document) {
  const auto own = ParseJson(JsonHelper::ReadResource(document)).at("Items");
  std::map<int, const Json*> byId;
  for (auto& row : own) byId.emplace(row.value("id", 0), &row);
  for (auto& row : rows) {
    auto found = row.is_object() ? byId.find(row.value("id", 0)) : byId.end();
    if (found != byId.end()) row.insert(found->second->begin(), found->second->end());
  }
}
