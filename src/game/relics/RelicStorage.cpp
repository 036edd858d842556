#include "game/relics/RelicStorage.h"

#include "engine/base/Log.h"

RelicStorage& RelicStorage::Get() { return Run::Get<RelicStorage>(); }

void RelicStorage::OnChanged() {
  byType.clear();
  for (auto& relic : items) {
    if (!byType.emplace(relic.type, &relic).second) Log::Error("Two or more Relics with the same type");
  }
}

const RelicData* RelicStorage::GetRelicByType(RelicType type) const {
  auto found = byType.find(type);
  return found == byType.end() ? nullptr : found->second;
}
