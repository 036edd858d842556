#include "game/texts/ColorStorage.h"

#include "engine/base/Log.h"
#include "engine/base/Run.h"
#include "storage/JsonHelper.h"

namespace {

struct IndexColorPair {
  int index = 0;
  Colour color;
  FIELDS(index, color)
};

struct ColorDocument {
  std::vector<IndexColorPair> items;
  FIELDS(items)
};

}  // namespace

ColorStorage& ColorStorage::Get() { return Run::Get<ColorStorage>(); }

ColorStorage::ColorStorage() {
  for (auto& item : JsonHelper::LoadFromFileFromResources<ColorDocument>("look/colours.json").items) {
    if (!colours.emplace(item.index, item.color).second) {
      Log::Error("Have the same Color index {}", item.index);
    }
  }
}

Colour ColorStorage::GetColorById(int id) const {
  constexpr Colour kMissing{1, 235 / 255.f, 4 / 255.f, 1};
  auto found = colours.find(id);
  return found == colours.end() ? kMissing : found->second;
}
