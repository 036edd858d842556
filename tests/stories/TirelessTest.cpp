#include <cstdlib>

#include <doctest/doctest.h>

#include "stories/Tireless.h"

// The variable GAME plays another game, and GAMES many, as the README tells.
TEST_CASE("somebody who never tires finds nothing wrong") {
  constexpr int kSteps = 200;
  const char* chosen = std::getenv("GAME");
  for (int game : chosen ? std::vector{std::atoi(chosen)} : std::vector{1, 2, 3}) {
    CAPTURE(game);
    Tireless(unsigned(game)).Play(kSteps);
  }
}
