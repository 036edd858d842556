#include <array>
#include <cstdio>
#include <string>

#include <doctest/doctest.h>

TEST_CASE("the game's tables fit together") {
  auto* check = popen("python3 scripts/tables/check.py", "r");
  REQUIRE(check);
  std::string report;
  for (std::array<char, 4096> part; fgets(part.data(), part.size(), check);) report += part.data();
  int result = pclose(check);
  CHECK_MESSAGE(result == 0, report);
}
