#include <cstdlib>
#include <string>

#include <doctest/doctest.h>

TEST_CASE("the sources are formatted") {
  std::string files = "$(find src tests bench -name '*.cpp' -o -name '*.h')";
  int result = std::system(("clang-format-19 --dry-run -Werror --ferror-limit=1 " + files).c_str());
  CHECK_MESSAGE(result == 0, "mend them all: clang-format-19 -i ", files);
}
