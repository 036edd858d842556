#pragma once
#include <tuple>
#include <vector>

// Storages of one kind, for what is done with every one of them:
//
//   AllPlayerRecords::ForEach([](auto& storage) { storage.ClearTable(); });
template <class... Storages>
struct StorageList {
  using Rows = std::tuple<std::vector<typename Storages::RowType>...>;  // some of each

  template <class F>
  static void ForEach(F&& visit) {
    (visit(Storages::Get()), ...);
  }
};
