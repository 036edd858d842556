#include <doctest/doctest.h>

#include "engine/animation/Curve.h"

TEST_CASE("eases begin and end where they should, each in its own way") {
  struct Case {
    const char* text;
    float atQuarter, atHalf;
  };
  for (auto& [text, atQuarter, atHalf] : {
           Case{"linear", .25f, .5f},
           {"quad in", .0625f, .25f},
           {"quadOut", .4375f, .75f},
           {"quad in out", .125f, .5f},
           {"back in", -.0641f, -.0877f},
           {"back out", .8174f, 1.0877f},
           {"back out, overshoot 1.4", .775f, 1.05f},
       }) {
    CAPTURE(text);
    auto curve = Curve::Parse(text);
    REQUIRE(curve);
    CHECK(curve->At(-1) == 0);
    CHECK(curve->At(.25f) == doctest::Approx(atQuarter).epsilon(.001));
    CHECK(curve->At(.5f) == doctest::Approx(atHalf).epsilon(.001));
    CHECK(curve->At(2) == 1);
    CHECK(Curve::Parse(curve->ToText())->At(.3f) == curve->At(.3f));
  }
}

TEST_CASE("a curve goes softly through its keys and never beyond them") {
  auto curve = *Curve::Parse("0:0,1:4,2:4,4:-2");
  CHECK(curve.End() == 4);
  CHECK(curve.At(1) == 4);
  CHECK(curve.At(1.5f) == 4);
  CHECK(curve.At(9) == -2);
  float last = curve.At(0);
  for (float time = 0; time < 4; time += .01f) {
    float value = curve.At(time);
    CHECK(value <= 4);
    CHECK(value >= -2);
    CHECK(std::abs(value - last) < .1f);
    last = value;
  }
  CHECK(Curve::Parse("0,10")->At(.25f) == 2.5f);
}

TEST_CASE("what is no curve is refused") {
  for (auto text : {"", "quad", "sideways", "back out, 3", "0:1,0:2", "0:1,x", "1,,2"}) {
    CAPTURE(text);
    CHECK_FALSE(Curve::Parse(text));
  }
}
