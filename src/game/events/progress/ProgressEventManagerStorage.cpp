#include "game/events/progress/ProgressEventManagerStorage.h"

ProgressEventManagerStorage& ProgressEventManagerStorage::Get() {
  return Run::Get<ProgressEventManagerStorage>();
}

const ProgressEventManagerCharacteristicConfig& ProgressEventManagerConfig::GetCharacteristic(
    EProgressEventManagerCharacteristicType wanted) const {
  auto found = std::ranges::find(characteristics, wanted, &ProgressEventManagerCharacteristicConfig::type);
  if (found != characteristics.end()) return *found;
  throw std::invalid_argument(
      "[ ProgressEventManagerStorage ] Unable to find progress event manager characteristic: " +
      std::string(NameOf(wanted)));
}
