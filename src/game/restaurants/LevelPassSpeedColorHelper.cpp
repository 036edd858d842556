#include "game/restaurants/LevelPassSpeedColorHelper.h"

#include "game/texts/ColorStorage.h"

Colour LevelPassSpeedColorHelper::GetColor(float percentValue) {
  constexpr int kSlowest = 80;
  constexpr std::pair<float, int> kColours[] = {{95, 88}, {80, 84}, {60, 83}, {40, 82}, {20, 81}};
  for (auto [least, colourId] : kColours) {
    if (percentValue >= least) return ColorStorage::Get().GetColorById(colourId);
  }
  return ColorStorage::Get().GetColorById(kSlowest);
}
