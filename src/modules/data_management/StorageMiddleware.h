/*
 * Lets one object watch a storage and decide what its callers get back. Each row operation first
 * does its work on the rows and indexes in the base class and then passes the resulting row to the
 * middleware, if one is set. A null result skips the middleware, and so does an Add that throws
 * because the id is taken.
 */
#pragma once
#include "modules/data_management/StorageData.h"

namespace DataManagement {

// Sees each row that its storage has just added, removed, updated or found, and answers what the storage's
// caller gets for it.
template <class TIndexKey, class TData>
class IMiddleware {
 public:
  using Storage = StorageData<TIndexKey, TData>;
  virtual ~IMiddleware() = default;
  virtual Row<TData> Add(const Storage& storage, const Row<TData>& item) = 0;
  virtual Row<TData> Remove(const Storage& storage, const Row<TData>& item) = 0;
  virtual Row<TData> Update(const Storage& storage, const Row<TData>& item) = 0;
  virtual Row<TData> GetByKey(const Storage& storage, const Row<TData>& item) = 0;
  virtual void Clear() = 0;
};

template <class TIndexKey, class TData>
class StorageMiddleware : public StorageData<TIndexKey, TData> {
  using Base = StorageData<TIndexKey, TData>;

 public:
  using Base::Base;

  // Null: none. The middleware must outlive its use here.
  void SetMiddleware(IMiddleware<TIndexKey, TData>* value) { middleware = value; }

  Row<TData> Add(Row<TData> item) override {
    auto stored = Base::Add(item);
    return stored && middleware ? middleware->Add(*this, stored) : stored;
  }
  Row<TData> Remove(Row<TData> item) override {
    auto removed = Base::Remove(item);
    return removed && middleware ? middleware->Remove(*this, removed) : removed;
  }
  // Base::Update calls the virtual Remove and Add, so the middleware sees one update as Remove,
  // Add and Update, in this order. A StorageCollectChangesMiddleware thus counts three changes for
  // it, and the id that its Remove notes is taken out again by its Add.
  Row<TData> Update(Row<TData> item) override {
    auto updated = Base::Update(item);
    return updated && middleware ? middleware->Update(*this, updated) : updated;
  }
  Row<TData> GetByKey(const TIndexKey& key) const override {
    auto found = Base::GetByKey(key);
    return found && middleware ? middleware->GetByKey(*this, found) : found;
  }
  void Clear() override {
    Base::Clear();
    if (middleware) middleware->Clear();
  }

 private:
  IMiddleware<TIndexKey, TData>* middleware = nullptr;
};

}  // namespace DataManagement
