#pragma once
#include <unordered_set>

#include "modules/data_management/StorageMiddleware.h"

namespace DataManagement {

// Notes what has changed since the last save: the rows, in the order of their last changes, and the ids of
// removed ones. TData has a field IsChanged.
template <class TIndexKey, class TData>
class StorageCollectChangesMiddleware final : public IMiddleware<TIndexKey, TData> {
  using typename IMiddleware<TIndexKey, TData>::Storage;

 public:
  explicit StorageCollectChangesMiddleware(int capacity)
      : changed(capacity, [](TData& row, IIndexExcludeNextAddRow& index) {
          index.SetExcludeNextAddRow(!row.IsChanged);
          return row.IsChanged;
        }) {
    removed.reserve(size_t(capacity));
  }

  bool IsChanged() const { return changed.Count() > 0 || !removed.empty(); }
  int ChangeCount() const { return changeCount; }  // grows with every change

  // Shows every changed row and then every removed id, one after the other, until a function answers false.
  // What changes meanwhile is not among them.
  Task<> ForEachChangedObject(std::function<Task<bool>(Row<TData>)> onChanged,
                              std::function<Task<bool>(TIndexKey)> onRemoved) {
    auto list = changed.Search(true);
    auto rows = list ? *list : std::vector<Row<TData>>();
    auto keys = removed;
    for (auto& row : rows) {
      bool goOn = co_await onChanged(row);
      if (!goOn) co_return;
    }
    for (auto& key : keys) {
      bool goOn = co_await onRemoved(key);
      if (!goOn) co_return;
    }
  }

  Row<TData> Add(const Storage&, const Row<TData>& item) override {
    Touch(*item);
    changed.Add(item);
    removed.erase(item->Id());
    return item;
  }
  Row<TData> Remove(const Storage&, const Row<TData>& item) override {
    Touch(*item);
    changed.Remove(item);
    removed.insert(item->Id());
    return item;
  }
  Row<TData> Update(const Storage&, const Row<TData>& item) override {
    Touch(*item);
    changed.Update(item);
    removed.erase(item->Id());
    return item;
  }
  Row<TData> GetByKey(const Storage&, const Row<TData>& item) override { return item; }
  void Clear() override {
    if (auto list = changed.Search(true)) {
      for (auto& row : *list) row->IsChanged = false;
    }
    changed.Clear();
    removed.clear();
  }

 private:
  void Touch(TData& row) {
    row.IsChanged = true;
    ++changeCount;
  }
  SingleKeyNotUniqueIndex<bool, TData> changed;
  std::unordered_set<TIndexKey> removed;
  int changeCount = 0;
};

}  // namespace DataManagement
