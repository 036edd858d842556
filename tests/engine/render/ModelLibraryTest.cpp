#include <doctest/doctest.h>

#include "engine/base/Log.h"
#include "engine/base/Run.h"
#include "engine/render/MergeModels.h"
#include "engine/render/ModelLibrary.h"
#include "engine/render/Ray.h"

namespace {

struct Workshop {
  Run run;
  std::vector<std::string> complaints;
  ModelLibrary library;

  Workshop() {
    Log::Listen([this](const LogEntry& entry) { complaints.push_back(entry.text); });
    library.Load(R"({
      "scale": 2, "colours": {"red": "#ff0000", "blue": "#0000ff"},
      "poses": {"arm": {"up": {"hand": {"turn": [0, 0, 90]}}}},
      "models": {
        "block": [{"box": [1, 1, 1], "steps": 0}],
        "red": [{"ball": 9}],
        "hat": [{"ball": 0.5, "colour": "@ribbon"}],
        "hat.light": [{"ball": 0.5, "sides": 4, "colour": "@ribbon"}],
        "doll": {"slots": {"skin": "blue", "hat": "none", "ribbon": "red"}, "poses": "arm", "parts": [
          {"box": [1, 2, 1], "steps": 0, "colour": "@skin"},
          {"name": "hand", "at": [1, 1, 0], "parts": [
            {"box": [1, 0.2, 0.2], "steps": 0, "at": [0.5, 0, 0], "colour": "@skin*0.5"},
            {"name": "tip", "at": [1, 0, 0]}]},
          {"model": "@hat", "at": [0, 2, 0]}]},
        "odd": [{"box": [1, 1, 1], "colour": "rde"}, {"model": "blok"}, {"ball": 1, "colur": "red"}]
      }})",
                 "test.json");
  }
};

uint32_t Packed(float r, float g, float b) { return PackColour({r, g, b, 1}); }

}  // namespace

TEST_CASE("mistakes in models are logged with the model's name") {
  Workshop shop;
  shop.library.Make("odd");
  shop.library.Make("nothing");
  shop.library.Make("doll", {{"skn", "red"}});
  shop.library.Make("doll", {{"hat", "hta"}});
  CHECK(shop.complaints == std::vector<std::string>{
                               "odd: there is no colour \"rde\"",
                               "model odd: there is no model \"blok\"",
                               "model odd: unknown \"colur\"",
                               "model nothing: there is no model \"nothing\"",
                               "model doll has no slot \"skn\"",
                               "model doll: there is no hat \"hta\"",
                           });
}

TEST_CASE("slots take colours and models, and equal shapes share their mesh") {
  Workshop shop;
  ModelInstance plain = shop.library.Make("doll"), red = shop.library.Make("doll", {{"skin", "red"}});
  CHECK(plain.GetModel() == red.GetModel());
  CHECK(plain.PackedColour(1) == Packed(0, 0, 1));
  CHECK(red.PackedColour(1) == Packed(1, 0, 0));  // though a model has this name too

  ModelInstance hatted = shop.library.Make("doll", {{"hat", "hat"}, {"ribbon", "blue"}});
  CHECK(hatted.GetModel()->bounds.high.y == doctest::Approx(6));
  CHECK(plain.GetModel()->bounds.high.y == doctest::Approx(4));
  ModelInstance light = shop.library.Make("doll.light", {{"hat", "hat"}});
  CHECK(light.GetModel()->parts[0].mesh->indices.size() < hatted.GetModel()->parts[0].mesh->indices.size());
  CHECK(shop.complaints.empty());
}

TEST_CASE("poses move parts, and what hangs on a part goes with it") {
  Workshop shop;
  ModelInstance doll = shop.library.Make("doll");
  int tip = doll.GetModel()->FindPart("tip");
  doll.place.origin = {10, 0, 0};
  auto isAt = [&](Vector3 expected) { return (doll.PlaceOf(tip).origin - expected).Length() < 1e-4f; };
  CHECK(isAt({14, 2, 0}));
  doll.Take("up");
  CHECK(isAt({12, 4, 0}));
  doll.Rest();
  doll.Take("up", .5f);
  CHECK(isAt({12 + std::sqrt(2.f), 2 + std::sqrt(2.f), 0}));
}

TEST_CASE("rays hit boxes and the shapes of models from outside") {
  Workshop shop;
  ModelInstance ball = shop.library.Make("hat");
  ball.place = Transform::Of({0, 0, -3}, {}, {1, 2, 1});
  auto down = [](float x) { return Ray{{x, 10, -3}, {0, -1, 0}}; };
  auto middle = HitModel(down(0), ball);
  REQUIRE(middle);
  CHECK(middle->distance == doctest::Approx(6));
  CHECK(middle->normal.y > .9f);
  CHECK_FALSE(HitModel(down(1.05f), ball));

  Bounds box{{-1, 0, -1}, {1, 4, 1}};
  auto corner = HitBox({{5, 1, 0}, {-1, 0, 0}}, box, Transform::Of({}, Quaternion::About({0, 1, 0}, 45)));
  REQUIRE(corner);
  CHECK(corner->point.x == doctest::Approx(std::sqrt(2.f)));
  CHECK_FALSE(HitBox({{5, 1, 0}, {1, 0, 0}}, box, {}));
}

TEST_CASE("merged models keep their places and colours in one mesh for each square of the ground") {
  Workshop shop;
  std::vector<ModelInstance> blocks;
  for (float x : {1.f, 3.f, 21.f}) {
    blocks.push_back(shop.library.Make("block", {{"tint", "red"}}));
    blocks.back().place.origin = {x, 0, 1};
  }
  auto merged = MergeModels(blocks, 10);
  REQUIRE(merged.size() == 2);
  CHECK(merged[0].WorldBounds().low.x == doctest::Approx(0));
  CHECK(merged[0].WorldBounds().high.x == doctest::Approx(4));
  for (auto& vertex : merged[0].GetModel()->parts[0].mesh->vertices) {
    CHECK(vertex.slot == 0);
    CHECK(vertex.colour == std::array<uint8_t, 3>{255, 0, 0});
  }
}
