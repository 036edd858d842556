// What the rows of module storages derive from. The players' records and the game's tables have bases of the
// same names outside of this namespace.
#pragma once
#include "engine/base/Fields.h"

namespace DataManagement {

template <class TIndexKey>
struct BaseData {
  TIndexKey id{};
  FIELDS(id)

  virtual ~BaseData() = default;
  const TIndexKey& Id() const { return id; }
};

template <class TIndexKey>
struct BaseUserData : BaseData<TIndexKey> {};

// For storages that save their changes together.
template <class TIndexKey>
struct BaseChangeableUserData : BaseUserData<TIndexKey> {
  bool IsChanged = false;  // never saved
};

}  // namespace DataManagement
