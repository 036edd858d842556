#pragma once
#include <cstddef>

// Storages of one kind, for what is done with every one of them:
//
//   AllPlayerRecords::ForEach([](auto& storage) { storage.ClearTable(); });
template <class... Storages>
struct StorageList {
  static constexpr size_t kCount = sizeof...(Storages);

  template <class F>
  static void ForEach(F&& visit) {
    (visit(Storages::Get()), ...);
  }
};
