#include <doctest/doctest.h>

#include "TestHome.h"
#include "days/EasterEggController.h"
#include "engine/base/Time.h"
#include "engine/objects/Scene.h"

TEST_CASE("gulls dance for whoever taps them in their order, without long pauses") {
  struct Row {
    const char* taps;  // a dot is a second
    bool isComplete;
  };
  for (auto [taps, isComplete] : {Row{"ABC", true},
                                  {"ACBC", true},
                                  {"ACB", false},
                                  {"AB.....C", true},
                                  {"AB......C", false},
                                  {"AB......CBC", true}}) {
    CAPTURE(taps);
    TestHome home;
    Time::DriveByHand(1'800'000'000);
    std::vector<Ref<SceneObject>> gulls;
    for (auto* name : {"A", "B", "C"}) gulls.push_back(&Scene::Get().Root().AddChild(name));
    auto& surprise = Scene::Get().Root().AddChild("surprise").Add<EasterEggController>();
    surprise.Hide(gulls);
    for (char tap : std::string_view(taps)) tap == '.' ? Time::Advance(1) : surprise.Click(size_t(tap - 'A'));
    CHECK(surprise.IsComplete() == isComplete);
  }
}
