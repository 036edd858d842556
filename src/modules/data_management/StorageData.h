#pragma once
#include <stdexcept>

#include "engine/tasks/Task.h"
#include "modules/data_management/Index.h"

namespace DataManagement {

// The indexes of a storage. Their numbers are the order in which the storage's constructor adds them.
template <class TData>
class StorageIndex {
 public:
  int CountInIndex(int numberIndex) const { return At(numberIndex).Count(); }

  // Null if the key is not held, or if the index is of another kind.
  template <class TKeyType>
  Row<TData> SearchUnique(int indexId, const TKeyType& key) const {
    return Search<TKeyType, Row<TData>>(indexId, key);
  }
  template <class TKeyType>
  RowList<TData> SearchNotUnique(int indexId, const TKeyType& key) const {
    return Search<TKeyType, RowList<TData>>(indexId, key);
  }

  // To be walked as pairs of a key and its row, or its list of rows.
  template <class TKeyType>
  const auto& GetUniqueIndexEnumerator(int numberIndex) const {
    return dynamic_cast<const Index<TKeyType, TData, Row<TData>>&>(At(numberIndex));
  }
  template <class TKeyType>
  const auto& GetNotUniqueIndexEnumerator(int numberIndex) const {
    return dynamic_cast<const Index<TKeyType, TData, RowList<TData>>&>(At(numberIndex));
  }

 protected:
  template <class TKeyType, class F>
  void AddSingleKeyUniqueIndex(int capacity, F getKeyAction) {
    AddIndex<SingleKeyUniqueIndex<TKeyType, TData>>(capacity, std::move(getKeyAction));
  }
  template <class TKeyType, class F>
  void AddSingleKeyNotUniqueIndex(int capacity, F getKeyAction) {
    AddIndex<SingleKeyNotUniqueIndex<TKeyType, TData>>(capacity, std::move(getKeyAction));
  }
  template <class TKeyType, class F>
  void AddMultiKeyUniqueIndex(int capacity, F getKeysAction) {
    AddIndex<MultiKeyUniqueIndex<TKeyType, TData>>(capacity, std::move(getKeysAction));
  }
  template <class TKeyType, class F>
  void AddMultiKeyNotUniqueIndex(int capacity, F getKeysAction) {
    AddIndex<MultiKeyNotUniqueIndex<TKeyType, TData>>(capacity, std::move(getKeysAction));
  }
  std::unique_ptr<IDataIndex<TData>> RemoveLastIndex() {
    if (indexes.empty()) return nullptr;
    auto last = std::move(indexes.back());
    indexes.pop_back();
    return last;
  }

  void AddDataToIndexes(const Row<TData>& data) {
    for (auto& index : indexes) index->Add(data);
  }
  void RemoveDataFromIndexes(const Row<TData>& data) {
    for (auto& index : indexes) index->Remove(data);
  }
  void ClearIndexes() {
    for (auto& index : indexes) index->Clear();
  }

 private:
  template <class T, class F>
  void AddIndex(int capacity, F keyFunction) {
    indexes.push_back(std::make_unique<T>(capacity, std::move(keyFunction)));
  }
  const IDataIndex<TData>& At(int number) const { return *indexes.at(size_t(number)); }
  template <class TKeyType, class TSearchResult>
  TSearchResult Search(int number, const TKeyType& key) const {
    auto* index = dynamic_cast<const Index<TKeyType, TData, TSearchResult>*>(&At(number));
    return index ? index->Search(key) : nullptr;
  }
  std::vector<std::unique_ptr<IDataIndex<TData>>> indexes;
};

// The rows of a storage by their ids, in the order in which they came. TData has a method Id(). Whoever
// changes a row calls Update, so that the indexes follow.
template <class TIndexKey, class TData>
class StorageData : public StorageIndex<TData> {
 public:
  explicit StorageData(int capacity)
      : objects(size_t(capacity)),
        keys(std::make_shared<std::vector<TIndexKey>>()),
        values(std::make_shared<std::vector<Row<TData>>>()) {
    keys->reserve(size_t(capacity));
    values->reserve(size_t(capacity));
  }
  StorageData(const StorageData&) = delete;
  virtual ~StorageData() = default;

  virtual void OnStorageInitComplete() {}  // once all storages are loaded

  // These answer the row they were given; no row is ignored. Add throws where the id is taken. The row comes
  // by value, as it may be named by a list that the call changes.
  virtual Row<TData> Add(Row<TData> item) {
    if (!item) return nullptr;
    if (!objects.Add(item->Id(), item)) throw std::invalid_argument("a row with this id is there already");
    this->AddDataToIndexes(item);
    return item;
  }
  virtual Row<TData> Remove(Row<TData> item) {
    if (!item) return nullptr;
    objects.Remove(item->Id());
    this->RemoveDataFromIndexes(item);
    return item;
  }
  virtual Row<TData> Update(Row<TData> item) {
    if (!item) return nullptr;
    Remove(item);
    Add(item);
    return item;
  }
  virtual Task<Row<TData>> UpdateAsync(Row<TData> item) { return CompletedTask(Update(item)); }

  virtual Row<TData> GetByKey(const TIndexKey& key) const {
    auto* found = objects.Find(key);
    return found ? *found : nullptr;
  }
  virtual void Clear() {
    objects.Clear();
    this->ClearIndexes();
  }

  bool ContainsByKey(const TIndexKey& key) const { return objects.Find(key); }
  int Count() const { return int(objects.Count()); }
  auto begin() const { return objects.begin(); }  // pairs of an id and its row
  auto end() const { return objects.end(); }

  // A copy that stays as it is while rows come and go. With isUseCache it is the storage's own list, which
  // the next such call fills anew.
  std::shared_ptr<std::vector<TIndexKey>> GetKeys(bool isUseCache) const {
    return Fill(isUseCache, keys, [](auto& entry) { return entry.first; });
  }
  RowList<TData> GetValues(bool isUseCache) const {
    return Fill(isUseCache, values, [](auto& entry) { return entry.second; });
  }

 private:
  template <class L, class F>
  std::shared_ptr<L> Fill(bool isUseCache, std::shared_ptr<L> cache, F part) const {
    auto list = isUseCache ? std::move(cache) : std::make_shared<L>();
    list->clear();
    for (auto& entry : objects) list->push_back(part(entry));
    return list;
  }
  OrderedMap<TIndexKey, Row<TData>> objects;
  std::shared_ptr<std::vector<TIndexKey>> keys;
  RowList<TData> values;
};

}  // namespace DataManagement
