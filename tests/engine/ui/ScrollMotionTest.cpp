#include <cmath>

#include <doctest/doctest.h>

#include "engine/ui/ScrollMotion.h"

namespace {

constexpr float kFrames[] = {1 / 240.f, 1 / 60.f, 1 / 24.f, 1 / 8.f, 0.5f};

ScrollMotion After(ScrollMotion motion, float seconds, float frame) {
  int frames = int(std::lround(seconds / frame));
  for (int i = 0; i < frames; ++i) motion.Advance(frame);
  return motion;
}

}  // namespace

TEST_CASE("a flick goes the same way at any frame rate") {
  struct Row {
    const char* name;
    float position, velocity;
    std::optional<float> rest;
  };
  for (auto [name, position, velocity, rest] : {Row{"glides and stops in the middle", 500, 3000, {}},
                                                Row{"flies over the far end and comes back", 4800, 4000, {}},
                                                Row{"flies over the near end", 100, -2500, {}},
                                                Row{"is thrown in from beyond the end", -200, 6000, {}},
                                                Row{"comes to rest at a page", 500, 800, 1080}}) {
    CAPTURE(name);
    ScrollMotion start{.position = position, .velocity = velocity, .most = 5000, .rest = rest};
    for (float seconds : {0.5f, 1.f, 6.f}) {
      CAPTURE(seconds);
      ScrollMotion exact = After(start, seconds, 1 / 1000.f);
      for (float frame : kFrames) {
        CAPTURE(frame);
        CHECK(std::abs(After(start, seconds, frame).position - exact.position) < 0.6f);
      }
    }
    CHECK_FALSE(After(start, 6, 1 / 60.f).IsMoving());
  }
}

TEST_CASE("the far end gives way a little, or not at all") {
  ScrollMotion motion{.position = 4900, .velocity = 5000, .most = 5000};
  float farthest = 0;
  for (int i = 0; i < 200; ++i) {
    motion.Advance(1 / 60.f);
    farthest = std::max(farthest, motion.position);
  }
  CHECK(farthest > 5080);
  CHECK(farthest < 5200);
  CHECK(motion.position == 5000);

  ScrollMotion firm{.position = 4900, .velocity = 5000, .most = 5000, .isElastic = false};
  firm.Advance(0.2f);
  CHECK(firm.position == 5000);
  CHECK_FALSE(firm.IsMoving());
}

TEST_CASE("a finger stretches the end less and less") {
  CHECK(ScrollMotion::Stretch(0, 1000) == 0);
  CHECK(ScrollMotion::Stretch(100, 1000) > 40);
  CHECK(ScrollMotion::Stretch(100, 1000) < 60);
  CHECK(ScrollMotion::Stretch(1e6, 1000) < 1000);
  CHECK(ScrollMotion::Stretch(-100, 1000) == -ScrollMotion::Stretch(100, 1000));
}
