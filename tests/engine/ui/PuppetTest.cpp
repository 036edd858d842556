#include <doctest/doctest.h>

#include "KeepPicture.h"
#include "engine/base/Log.h"
#include "engine/objects/Scene.h"
#include "engine/render/GraphicsDevice.h"
#include "engine/render/canvas/CanvasRenderer.h"
#include "engine/tasks/Loop.h"
#include "engine/ui/Puppet.h"
#include "engine/ui/ScreenRoot.h"
#include "engine/ui/Templates.h"

TEST_CASE("a puppet plays its clips by name, one after the other") {
  Run run;
  auto& templates = Templates::Get();
  templates.Add("stage", "box width=480 height=480\n  Puppet shape=cat\n");
  auto* cat = templates.Create<Puppet>("stage", ScreenRoot::Get());
  REQUIRE(cat);
  auto& animator = cat->GetAnimator();
  std::string ended;
  animator.stateEnded.Subscribe(cat, [&](std::string_view clip) { ended += std::string(clip) + " "; });
  animator.Play("touch_left");
  animator.Queue("touch_left_idle");
  Loop::Frame(0);
  CHECK(animator.ClipName() == "touch_left");
  CHECK(cat->LengthOf("touch_left") == doctest::Approx(.42));
  Loop::Frame(.5);
  CHECK(animator.ClipName() == "touch_left_idle");
  CHECK(ended == "touch_left ");
}

// PICTURES=/tmp draws a strip of each.
TEST_CASE("all clips of a puppet move parts that it has") {
  Run run;
  int complaints = 0;
  Log::Listen([&](const LogEntry& entry) { complaints += entry.level >= LogEntry::Error; });
  auto device = GraphicsDevice::Open({.width = 1080, .height = 1920, .offscreen = true});
  REQUIRE(device);
  auto& screen = ScreenRoot::Get();
  screen.SetWindow({1080, 1920});
  Templates::Get().Add("stage",
                       "grid back=ui-sheet across=8 width=fill height=fill\n"
                       "  box width=fill height=115 times=128\n"
                       "    Puppet shape=cat\n");
  auto* stage = Templates::Get().Create("stage", screen);
  REQUIRE(stage);
  std::vector<Puppet*> cats;
  stage->CollectBelow(cats);
  auto cat = cats.begin();
  for (auto clip :
       {"idle_start", "touch_left", "touch_left_idle", "touch_left_end", "touch_center", "touch_center_idle",
        "touch_center_end", "touch_right", "touch_right_idle", "touch_right_end", "end_idle", "idle",
        "reaction", "idle_sad", "idle_normal", "idle_happy"}) {
    CAPTURE(clip);
    CHECK((*cat)->LengthOf(clip) > 0);
    for (int i = 0; i < 8; ++i, ++cat) {
      auto& animator = (*cat)->GetAnimator();
      animator.speed = float(i) / 7.01f * (*cat)->LengthOf(clip);
      animator.Play(clip);
    }
  }
  Loop::Frame(1);
  CanvasRenderer renderer;
  device->BeginFrame();
  renderer.Draw(screen.Paint());
  KeepPicture(device->ReadPixels(), "cat");
  CHECK(complaints == 0);
}
