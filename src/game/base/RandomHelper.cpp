#include "game/base/RandomHelper.h"

#include <algorithm>
#include <deque>
#include <random>
#include <stdexcept>

#include "engine/base/Run.h"

namespace RandomHelper {

namespace {

struct Draws {
  std::mt19937 generator{std::random_device{}()};
  std::deque<int> scripted;
};

}  // namespace

void Script(std::initializer_list<int> draws) { Run::Get<Draws>().scripted.assign(draws); }

int Next(int minValue, int maxValue) {
  if (maxValue < minValue) return minValue;
  auto& [generator, scripted] = Run::Get<Draws>();
  if (scripted.empty()) return std::uniform_int_distribution(minValue, maxValue)(generator);
  int draw = scripted.front();
  scripted.pop_front();
  if (draw != std::clamp(draw, minValue, maxValue))
    throw std::out_of_range("a scripted draw is not possible");
  return draw;
}
int Next(int maxValue) { return Next(0, maxValue - 1); }
bool IsChanceTriggered(double percent) { return Next(0, 100) <= percent; }

}  // namespace RandomHelper
