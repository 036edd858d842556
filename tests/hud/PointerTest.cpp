#include <doctest/doctest.h>

#include "engine/ui/CentreOf.h"
#include "engine/ui/ScreenRoot.h"
#include "engine/ui/Templates.h"
#include "hud/PointerController.h"
#include "hud/TestHud.h"

namespace {

struct Goods : PointerTracker {
  double weight = 1;
  std::string icon = "Dishes/ramen.png";
  Vector3 place;

  double Weight() const override { return weight; }
  std::string Icon() const override { return icon; }
  Vector3 MovingClickPoint() const override { return place; }
  void SetPosition() override {}
};

struct Pointers : TestHud {
  PointerController& pointers = *Templates::Get().Create<PointerController>("edgePointer", Root());

  Goods& Add(Vector2 place) {
    auto& element = HUD::Get()->popupLayer->AddChild<Element>("goods");
    element.ChangeLayout().isAnchored = true;
    Wait(0.1);
    auto& goods = element.Add<Goods>();
    pointers.RegisterTracker(goods);
    Move(goods, place);
    return goods;
  }
  void Move(Goods& goods, Vector2 onCanvas) {
    ElementOf(goods).PutAt(ElementOf(goods).ParentElement()->FromCanvas(onCanvas));
    Wait(0.1);
  }
  bool IsShown() const { return pointers.pointerView->IsActive(); }
};

}  // namespace

TEST_CASE("the pointer shows up or down to goods out of sight, on the way to them") {
  Pointers hud;
  auto& goods = hud.Add({});
  for (Vector2 seen : {Vector2{540, 1}, {540, 1919}}) {
    hud.Move(goods, seen);
    CHECK_FALSE(hud.IsShown());
  }
  struct Case {
    Vector2 place;
    int side;  // of the middle
    bool isAbove;
  };
  for (auto& [place, side, isAbove] :
       {Case{{540, 0}, 0, true}, {{540, 1920}, 0, false}, {{240, 2420}, -1, false}, {{840, -500}, 1, true}}) {
    CAPTURE(place.x);
    CAPTURE(place.y);
    hud.Move(goods, place);
    REQUIRE(hud.IsShown());
    Vector2 at = CentreOf(*hud.pointers.pointerView);
    CHECK(at.y == doctest::Approx(CentreOf(isAbove ? *hud.pointers.topPoint : *hud.pointers.bottomPoint).y));
    CHECK((at.x > 541) - (at.x < 539) == side);
    Vector3 tip = hud.pointers.arrow->Turn() * Vector3{0, 1, 0};  // it hangs below
    CHECK(tip.y == doctest::Approx(isAbove ? -1 : 1).epsilon(0.2));
  }
}

TEST_CASE("of several goods the pointer shows the most precious, and a tap on it goes there") {
  Pointers hud;
  CHECK_FALSE(hud.IsShown());
  auto& cheap = hud.Add({300, -100});
  auto& dear = hud.Add({300, 5000});
  cheap.weight = 5;
  dear.weight = 9;
  dear.icon = "Dishes/coffee.png";
  dear.place = {0, 0, -20};
  hud.pointers.RegisterTracker(dear);  // as often as they like
  hud.Wait(0.1);
  CHECK(CentreOf(*hud.pointers.pointerView).y > 1000);
  float before = ScreenRoot::Get().PointOver(dear.place).y;
  hud.pointers.Click();
  hud.Wait(2);
  CHECK(ScreenRoot::Get().PointOver(dear.place).y > before + 100);

  hud.pointers.UnregisterTracker(dear);
  hud.Wait(0.1);
  CHECK(CentreOf(*hud.pointers.pointerView).y < 1000);
  cheap.Owner().Destroy();
  hud.Wait(0.1);
  CHECK_FALSE(hud.IsShown());
}
