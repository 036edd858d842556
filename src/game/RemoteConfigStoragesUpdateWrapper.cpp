#include "game/RemoteConfigStoragesUpdateWrapper.h"

#include <nlohmann/json.hpp>

#include "storage/RemoteRows.h"

RemoteConfigStoragesUpdateWrapper StoragesMap::Read(const std::string& json) {
  auto document = ParseJson(json);
  AllGameTables::ForEach([&]<class S>(const S&) {
    constexpr TableNames kNames = S::RowType::kNames;
    if (!kNames.remoteRows || !document.contains(kNames.remoteRows)) return;
    RemoteRows::Complete(document[kNames.remoteRows], kNames.document);
  });
  return FromJson<RemoteConfigStoragesUpdateWrapper>(document);
}

void StoragesMap::UpdateStorages(const RemoteConfigStoragesUpdateWrapper& document) {
  AllGameTables::ForEach([&]<class S>(S& table) {
    for (auto& row : std::get<std::vector<typename S::RowType>>(document.rows))
      table.UpdateItemByRemoteConfig(row);
  });
}
