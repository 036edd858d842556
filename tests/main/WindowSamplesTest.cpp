#include <doctest/doctest.h>

#include "engine/base/Run.h"
#include "main/MisplacedTexts.h"

TEST_CASE("texts keep to their places in all languages and on all screens") {
  Run run;
  for (auto& [group, windows] : FindWindowSamples()) {
    for (auto& sample : windows) {
      for (auto& fault : FindMisplacedTexts(sample)) FAIL_CHECK(fault);
    }
  }
}
