// Rows that replace those of the game tables, or join them: what a remote configuration or a trial of
// another balance changes.
#pragma once
#include "game/AllGameTables.h"

struct RemoteConfigStoragesUpdateWrapper {
  std::string file;           // a document that comes with the game and stands for this one
  int value = 0;              // of the trial it belongs to; 0: none
  std::vector<int> versions;  // builds it is for; none: all
  AllGameTables::Rows rows;

  void Fields(Archive& archive) {
    VISIT(file, value, versions)
    auto show = [&]<class T>(std::vector<T>& list) {
      if (T::kNames.remoteRows) archive(T::kNames.remoteRows, list);
    };
    std::apply([&](auto&... lists) { (show(lists), ...); }, rows);
  }
};

namespace StoragesMap {

RemoteConfigStoragesUpdateWrapper Read(const std::string& json);  // its rows are completed: see RemoteRows
void UpdateStorages(const RemoteConfigStoragesUpdateWrapper& document);

}  // namespace StoragesMap
