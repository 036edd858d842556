#include <map>
#include <vector>

#include <doctest/doctest.h>

#include "engine/base/Run.h"
#include "game/base/RandomHelper.h"

TEST_CASE("draws reach both ends and nothing beyond") {
  Run run;
  std::map<int, int> drawn;
  for (int i = 0; i < 1000; ++i) ++drawn[RandomHelper::Next(3, 5)];
  CHECK(drawn.size() == 3);
  CHECK(drawn.begin()->first == 3);
  CHECK(drawn.rbegin()->first == 5);

  RandomHelper::Script({100, 1});
  CHECK(RandomHelper::Next(7, 3) == 7);  // draws nothing
  CHECK(RandomHelper::IsChanceTriggered(100));
  CHECK_FALSE(RandomHelper::IsChanceTriggered(0.9));
  CHECK_FALSE(RandomHelper::IsChanceTriggered(-1));
  CHECK(RandomHelper::Next(0) == 0);
  CHECK(RandomHelper::Next(1) == 0);
}

TEST_CASE("heavier elements are chosen more often") {
  Run run;
  struct Element {
    int weight;
    int Weight() const { return weight; }
  };
  auto chosen = [](std::vector<Element> elements, int draw) {
    RandomHelper::Script({draw});
    auto* element = RandomWeightedHelper::GetWeightedRandomElement(elements);
    return element ? int(element - elements.data()) : -1;
  };
  CHECK(chosen({}, 0) == -1);
  CHECK(chosen({{3}, {0}, {1}}, 2) == 0);
  CHECK(chosen({{3}, {0}, {1}}, 3) == 2);
  CHECK(chosen({{0}, {0}, {0}}, 0) == 2);
}
