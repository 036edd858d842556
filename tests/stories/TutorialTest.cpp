#include <doctest/doctest.h>

#include "level/Manager.h"
#include "level/benches/Bench.h"
#include "stories/Newcomer.h"

TEST_CASE("a newcomer is led through the first restaurant") {
  Newcomer player;
  CHECK(player.Learns(1));
  CHECK(Manager::Get()->benches[0]->isOpened());
  CHECK(player.Learns(2));
}
