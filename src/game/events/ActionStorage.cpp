#include "game/events/ActionStorage.h"

#include "game/benches/BenchStorage.h"
#include "game/texts/Localization.h"

ActionQuestStorage& ActionQuestStorage::Get() { return Run::Get<ActionQuestStorage>(); }
ActionStorage& ActionStorage::Get() { return Run::Get<ActionStorage>(); }

std::string ActionQuestData::Title() const {
  auto* bench = BenchStorage::Get().GetObjectByID(benchId);
  return Utility::Translate(locale, {bench ? Utility::Translate(bench->name) : "", std::to_string(lvl)});
}
