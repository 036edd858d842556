#include <cstdlib>

#include <doctest/doctest.h>

#include "engine/base/Files.h"
#include "engine/base/Run.h"
#include "services/Settings.h"

TEST_CASE("an environment variable replaces a setting for the runs that begin after it") {
  setenv("RESTAURANT_CONTENT_MAIN", "content.example", 1);
  setenv("RESTAURANT_ROW_KEY", "too short", 1);
  {
    Run run;
    auto& settings = Settings::Get();
    CHECK(settings.contentMain == "content.example");
    // Without a second host the main one serves again.
    CHECK(settings.contentAdditional == "content.example");
    CHECK(settings.rowKey.size() == 32);
  }
  unsetenv("RESTAURANT_CONTENT_MAIN");
  unsetenv("RESTAURANT_ROW_KEY");
  Run run;
  CHECK(Settings::Get().contentMain != "content.example");
}

TEST_CASE("the README names every setting") {
  auto code = ReadFile("src/services/Settings.cpp").value(), readme = ReadFile("README.md").value();
  int count = 0;
  for (size_t start = 0; (start = code.find("\"RESTAURANT_", start)) != std::string::npos; ++count) {
    auto name = code.substr(start + 1, code.find('"', start + 1) - start - 1);
    CHECK_MESSAGE(readme.find("`" + name + "`") != std::string::npos, name);
    start += name.size();
  }
  CHECK(count > 5);
}
