#include <doctest/doctest.h>

#include "engine/input/Finger.h"
#include "engine/ui/ScreenRoot.h"
#include "engine/ui/Tap.h"
#include "level/ClickManager.h"
#include "level/LevelNews.h"
#include "level/TestRestaurant.h"

namespace {

struct Watched : TestRestaurant, Subscriber {
  Watched() {
    ScreenRoot::Get().SetWindow({1080, 1920});
    Wait(0.1);
    LevelNews::Get().benchClicked.Subscribe(this, [this](Bench&) { ++clicks; });
  }
  // Where the first bench's cooking place is seen.
  Vector3 Place() { return LevelScene::ToWorld(manager->benches[0]->plan.places[0].at); }
  Vector2 Seen() { return ScreenRoot::Get().PointOver(Place()); }

  int clicks = 0;
  Finger finger;
};

}  // namespace

TEST_CASE("the level stays under the finger, and what is dragged is not tapped") {
  Watched level;
  Vector2 start = level.Seen();
  level.finger.Press(start);
  for (int i = 1; i <= 5; ++i) {
    level.finger.MoveTo(start + Vector2{0, 40.f * float(i)});
    level.Wait(0.02);
    CHECK(level.Seen().y == doctest::Approx(start.y + 40 * float(i)).epsilon(0.001));
  }
  level.finger.Lift();
  CHECK(level.clicks == 0);
  level.Wait(0.3);
  CHECK(level.Seen().y > start.y + 250);  // it glides on
  level.Wait(3);
  float rest = level.Seen().y;
  level.Wait(1);
  CHECK(level.Seen().y == rest);
}

TEST_CASE("a finger that stops before it is lifted lets the level stand") {
  Watched level;
  level.finger.Press({540, 900});
  level.finger.MoveTo({540, 1000});
  level.Wait(0.5, 0.02);
  float held = level.Seen().y;
  level.finger.Lift();
  level.Wait(1);
  CHECK(level.Seen().y == doctest::Approx(held).epsilon(0.01));
}

TEST_CASE("the camera comes softly to its ends, and stops there") {
  Watched level;
  auto Flick = [&] {
    level.finger.Press({540, 1500});
    for (int i = 1; i <= 5; ++i) {
      level.finger.MoveTo({540, 1500 - 100.f * float(i)});
      level.Wait(0.016, 0.016);
    }
    level.finger.Lift();
  };
  float last = 0;
  for (int i = 0; i < 1000; ++i) {
    if (i % 60 == 0) Flick();
    float before = level.Seen().y;
    level.Wait(0.016, 0.016);
    last = before - level.Seen().y;
    CHECK(last >= 0);
  }
  CHECK(last == 0);
  float end = level.Seen().y;
  Flick();
  CHECK(level.Seen().y == end);
}

TEST_CASE("a tap is short and doesn't move") {
  Watched level;
  int touches = 0;
  LevelNews::Get().levelTouched.Subscribe(&level, [&] { ++touches; });
  auto press = [&](double seconds, float way) {
    level.clicks = 0;
    Vector2 start = level.Seen();
    level.finger.Press(start);
    level.finger.MoveTo(start + Vector2{way, 0});
    level.Wait(seconds, 0.02);
    level.finger.MoveTo(start);
    level.finger.Lift();
    return level.clicks;
  };
  CHECK(press(0.2, 10) == 1);
  CHECK(press(0.4, 0) == 0);
  CHECK(press(0.1, 40) == 0);
  CHECK(touches == 3);
  ClickManager::Get()->Disabled = true;
  CHECK(press(0.1, 0) == 0);
  CHECK(touches == 3);
}

TEST_CASE("the camera flies to a place unless a finger takes the level") {
  Watched level;
  auto& clickManager = *ClickManager::Get();
  int ended = 0;
  auto fly = [&](Vector3 place) -> Task<> {
    co_await clickManager.TryMoveCameraToObject(place);
    ++ended;
  };
  fly(level.Place()).Forget();
  level.Wait(0.1);
  CHECK(ended == 0);
  level.Wait(2);
  CHECK(ended == 1);
  CHECK(level.Seen().y == doctest::Approx(960).epsilon(0.01));

  fly(level.Place()).Forget();  // it is there
  CHECK(ended == 2);
  fly({0, 0, 1000}).Forget();  // nobody gets there
  CHECK(ended == 3);
  ended = 1;

  float front = level.manager->scene->Plan().camera.front;
  fly(LevelScene::ToWorld({0, front - 0.1f})).Forget();  // to the end, and no further
  level.finger.Press({540, 900});
  level.Wait(0.1, 0.02);
  CHECK(ended == 1);  // a tap is no reason to stop
  level.finger.MoveTo({540, 1000});
  level.Wait(0.05);
  CHECK(ended == 2);
  level.finger.Lift();

  clickManager.Disabled = true;
  fly(level.Place()).Forget();
  CHECK(ended == 3);
}
