// Tells where the rows of each type live: a record's table in the database, a game table's document.
#pragma once
#include <stdexcept>
#include <string>
#include <type_traits>

#include "engine/base/TypeName.h"
#include "storage/BaseData.h"
#include "storage/BaseUserData.h"

struct RemoteConfigStoragesUpdateWrapper;

namespace StoragesMap {

const std::string& GetUserDataPath(std::string_view typeName);
const std::string& GetDeployPath(std::string_view typeName);

template <class T>
const std::string& GetPath() {
  if constexpr (std::is_base_of_v<BaseUserData, T> && !std::is_same_v<BaseUserData, T>) {
    return GetUserDataPath(TypeName<T>());
  } else if constexpr (std::is_base_of_v<BaseData, T>) {
    return GetDeployPath(TypeName<T>());
  } else {
    throw std::invalid_argument("Unavailable type exception");
  }
}

// Puts the rows of a remote-override document into the game tables.
void UpdateStorages(const RemoteConfigStoragesUpdateWrapper& document);

}  // namespace StoragesMap
