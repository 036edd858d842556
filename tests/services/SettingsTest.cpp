#include <cstdlib>

#include <doctest/doctest.h>

#include "engine/base/Run.h"
#include "services/Settings.h"

TEST_CASE("an environment variable replaces a setting for the runs that begin after it") {
  setenv("RESTAURANT_CONTENT_MAIN", "content.example", 1);
  setenv("RESTAURANT_ROW_KEY", "too short", 1);
  {
    Run run;
    auto& settings = Run::Get<Settings>();
    CHECK(settings.contentMain == "content.example");
    CHECK(settings.contentAdditional ==
          "content.example");  // without a second host the main one serves again
    CHECK(settings.rowKey.size() == 32);
  }
  unsetenv("RESTAURANT_CONTENT_MAIN");
  unsetenv("RESTAURANT_ROW_KEY");
  Run run;
  CHECK(Run::Get<Settings>().contentMain != "content.example");
}
