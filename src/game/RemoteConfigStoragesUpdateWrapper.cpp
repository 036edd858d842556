#include "game/RemoteConfigStoragesUpdateWrapper.h"

void StoragesMap::UpdateStorages(const RemoteConfigStoragesUpdateWrapper& document) {
  AllGameTables::ForEach([&]<class S>(S& table) {
    for (auto& row : std::get<std::vector<typename S::RowType>>(document.rows))
      table.UpdateItemByRemoteConfig(row);
  });
}
