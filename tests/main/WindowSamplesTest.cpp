#include <algorithm>

#include <doctest/doctest.h>

#include "engine/base/Run.h"
#include "engine/tasks/Loop.h"
#include "engine/ui/Picture.h"
#include "engine/ui/ScreenRoot.h"
#include "main/MisplacedTexts.h"

static float WidestBack(Element& element) {
  auto* picture = element.Find<Picture>();
  float widest = picture && picture->isBack ? element.Size().x : 0;
  for (auto* child : element.Shown()) widest = std::max(widest, WidestBack(*child));
  return widest;
}

TEST_CASE("texts keep to their places in all languages and on all screens") {
  Run run;
  for (auto& [group, windows] : FindWindowSamples()) {
    for (auto& sample : windows) {
      for (auto& fault : FindMisplacedTexts(sample)) FAIL_CHECK(fault);
    }
  }
}

TEST_CASE("what covers a tablet covers the widest monitor, too") {
  constexpr float kTablet = 1440;
  Run run;
  ScreenRoot::Get().SetWindow({5120, 1440});
  for (auto& [group, windows] : FindWindowSamples()) {
    for (auto& sample : windows) {
      auto* window = sample.Create();
      REQUIRE(window);
      Loop::Frame(.001);
      float widest = WidestBack(*window);
      INFO(sample.address, " is ", widest, " wide");
      CHECK((widest <= kTablet || widest >= ScreenRoot::Get().Size().x));
      window->Destroy();
    }
  }
}
