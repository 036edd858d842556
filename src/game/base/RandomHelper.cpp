#include "game/base/RandomHelper.h"

#include <algorithm>
#include <deque>
#include <optional>
#include <random>
#include <stdexcept>

#include "engine/base/Run.h"

namespace RandomHelper {

namespace {

std::optional<std::mt19937> seeds;  // for tests: outlives the games

struct Draws {
  std::mt19937 generator{seeds ? (*seeds)() : std::random_device{}()};
  std::deque<int> scripted;
};

}  // namespace

void Seed(unsigned number) { seeds.emplace(number); }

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
