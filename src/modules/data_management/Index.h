// Further ways to a storage's rows besides their ids. An index files each row under the keys that a function
// computes from it: one key or several, and under a key one row or a list. Indexes live in memory only; their
// storage keeps them in step.
#pragma once
#include <algorithm>
#include <functional>
#include <memory>
#include <set>

#include "modules/data_management/OrderedMap.h"

namespace DataManagement {

// Rows are shared: a removed one lives on with whoever still works with it.
template <class TData>
using Row = std::shared_ptr<TData>;
template <class TData>
using RowList = std::shared_ptr<std::vector<Row<TData>>>;

// What a key function sees of its index. The flag keeps the row at hand out of the index.
class IIndexExcludeNextAddRow {
 public:
  virtual bool ExcludeNextAddRow() const = 0;
  virtual void SetExcludeNextAddRow(bool value) = 0;

 protected:
  ~IIndexExcludeNextAddRow() = default;
};

template <class TData>
class IDataIndex {
 public:
  virtual ~IDataIndex() = default;
  virtual void Add(const Row<TData>& row) = 0;
  virtual void Remove(const Row<TData>& row) = 0;
  virtual void Update(const Row<TData>& row) = 0;
  virtual void Clear() = 0;
  virtual int Count() const = 0;  // of keys; one whose list has become empty still counts
};

// TSearchResult is what stands under a key: a Row or a RowList.
template <class TIndexKey, class TData, class TSearchResult>
class Index : public IDataIndex<TData>, public IIndexExcludeNextAddRow {
 public:
  explicit Index(int capacity) : data(size_t(capacity)) {}

  bool ExcludeNextAddRow() const final { return excludeNextAddRow; }
  void SetExcludeNextAddRow(bool value) final { excludeNextAddRow = value; }

  void Update(const Row<TData>& row) final {
    this->Remove(row);
    this->Add(row);
  }
  void Clear() final { data.Clear(); }
  int Count() const final { return int(data.Count()); }

  // Null where the key is not held. A list is the index's own: it follows every change.
  TSearchResult Search(const TIndexKey& key) const {
    auto* found = data.Find(key);
    return found ? *found : nullptr;
  }
  auto begin() const { return data.begin(); }
  auto end() const { return data.end(); }

 protected:
  // None if the row is to stay out.
  template <class F>
  auto KeysOf(F& keyFunction, TData& row) -> std::optional<std::invoke_result_t<F&, TData&, Index&>> {
    excludeNextAddRow = false;
    auto keys = keyFunction(row, *this);
    if (excludeNextAddRow) return std::nullopt;
    return keys;
  }
  void AddToList(const TIndexKey& key, const Row<TData>& row) {
    if (!data.Find(key)) data.Add(key, std::make_shared<std::vector<Row<TData>>>());
    (*data.Find(key))->push_back(row);
  }
  static bool RemoveFromList(const RowList<TData>& list, const Row<TData>& row) {
    auto place = std::ranges::find(*list, row);
    if (place == list->end()) return false;
    list->erase(place);
    return true;
  }
  OrderedMap<TIndexKey, TSearchResult> data;

 private:
  bool excludeNextAddRow = false;
};

template <class TIndexKey, class TData, class TSearchResult>
class SingleKeyIndex : public Index<TIndexKey, TData, TSearchResult> {
 public:
  using GetKeyDelegate = std::function<TIndexKey(TData& row, IIndexExcludeNextAddRow& index)>;
  SingleKeyIndex(int capacity, GetKeyDelegate getKeyAction)
      : Index<TIndexKey, TData, TSearchResult>(capacity), getKeyAction(std::move(getKeyAction)) {}

 protected:
  std::optional<TIndexKey> KeyOf(TData& row) { return this->KeysOf(getKeyAction, row); }

 private:
  GetKeyDelegate getKeyAction;
};

template <class TIndexKey, class TData, class TSearchResult>
class MultiKeyIndex : public Index<TIndexKey, TData, TSearchResult> {
 public:
  using GetKeysDelegate = std::function<std::set<TIndexKey>(TData& row, IIndexExcludeNextAddRow& index)>;
  MultiKeyIndex(int capacity, GetKeysDelegate getKeysAction)
      : Index<TIndexKey, TData, TSearchResult>(capacity), getKeysAction(std::move(getKeysAction)) {}

 protected:
  std::set<TIndexKey> KeysOf(TData& row) {
    return Index<TIndexKey, TData, TSearchResult>::KeysOf(getKeysAction, row).value_or(std::set<TIndexKey>());
  }

 private:
  GetKeysDelegate getKeysAction;
};

// The first row under a key keeps it. Removing another row of that key frees the key all the same.
template <class TIndexKey, class TData>
class SingleKeyUniqueIndex final : public SingleKeyIndex<TIndexKey, TData, Row<TData>> {
 public:
  using SingleKeyIndex<TIndexKey, TData, Row<TData>>::SingleKeyIndex;

  void Add(const Row<TData>& row) override {
    if (auto key = this->KeyOf(*row)) this->data.Add(*key, row);
  }
  void Remove(const Row<TData>& row) override {
    auto key = this->KeyOf(*row);
    if (!key || this->data.Remove(*key)) return;
    for (auto& [formerKey, held] : this->data) {
      if (held == row) {
        this->data.Remove(formerKey);
        return;
      }
    }
  }
};

template <class TIndexKey, class TData>
class SingleKeyNotUniqueIndex final : public SingleKeyIndex<TIndexKey, TData, RowList<TData>> {
 public:
  using SingleKeyIndex<TIndexKey, TData, RowList<TData>>::SingleKeyIndex;

  void Add(const Row<TData>& row) override {
    if (auto key = this->KeyOf(*row)) this->AddToList(*key, row);
  }
  void Remove(const Row<TData>& row) override {
    auto key = this->KeyOf(*row);
    if (!key) return;
    auto* list = this->data.Find(*key);
    if (list && this->RemoveFromList(*list, row)) return;
    for (auto& [formerKey, held] : this->data) {
      if (this->RemoveFromList(held, row)) return;
    }
  }
};

template <class TIndexKey, class TData>
class MultiKeyUniqueIndex final : public MultiKeyIndex<TIndexKey, TData, Row<TData>> {
 public:
  using MultiKeyIndex<TIndexKey, TData, Row<TData>>::MultiKeyIndex;

  void Add(const Row<TData>& row) override {
    for (auto& key : this->KeysOf(*row)) this->data.Add(key, row);
  }
  void Remove(const Row<TData>& row) override {
    for (auto& key : this->KeysOf(*row)) {
      if (!this->data.Remove(key)) return RemoveFormerKeys(row);
    }
  }

 private:
  void RemoveFormerKeys(const Row<TData>& row) {
    for (auto& [key, held] : this->data) {
      if (held == row) this->data.Remove(key);
    }
  }
};

template <class TIndexKey, class TData>
class MultiKeyNotUniqueIndex final : public MultiKeyIndex<TIndexKey, TData, RowList<TData>> {
 public:
  using MultiKeyIndex<TIndexKey, TData, RowList<TData>>::MultiKeyIndex;

  void Add(const Row<TData>& row) override {
    for (auto& key : this->KeysOf(*row)) this->AddToList(key, row);
  }
  void Remove(const Row<TData>& row) override {
    for (auto& key : this->KeysOf(*row)) {
      auto* list = this->data.Find(key);
      if (list && !this->RemoveFromList(*list, row)) return RemoveFromAllLists(row);
    }
  }

 private:
  void RemoveFromAllLists(const Row<TData>& row) {
    for (auto& [key, list] : this->data) this->RemoveFromList(list, row);
  }
};

}  // namespace DataManagement
