#include <doctest/doctest.h>

#include "engine/base/Enumerators.h"

enum class Dish { Ramen, Burger = 5, Juice };
struct Oven {
  enum Heat : uint8_t { Cold, Warm };
};

TEST_CASE("an enum's values have names") {
  CHECK(NameOf(Dish::Burger) == "Burger");
  CHECK(NameOf(Dish(3)) == "");
  CHECK(NameOf(Oven::Warm) == "Warm");
  CHECK(FindEnumerator(EnumeratorList<Dish>(), "juice") == 6);
  CHECK_FALSE(FindEnumerator(EnumeratorList<Dish>(), "Soup"));
  CHECK_FALSE(FindEnumerator(EnumeratorList<Dish>(), ""));
}
