#include <doctest/doctest.h>

#include "engine/input/Finger.h"
#include "engine/objects/Scene.h"
#include "engine/render/GraphicsDevice.h"
#include "engine/render/RenderTexture.h"
#include "engine/tasks/Loop.h"
#include "engine/ui/LivePicture.h"
#include "engine/ui/ScreenRoot.h"
#include "engine/ui/SwipeRotate.h"
#include "engine/ui/Templates.h"

namespace {

struct Gallery {
  Run run;
  Element* window;

  Gallery() {
    ModelLibrary::Get().Load(R"({"models": {
      "red": [{"box": [2, 2, 2], "steps": 0, "colour": "#ff0000"}],
      "blue": [{"box": [2, 2, 2], "steps": 0, "colour": "#0000ff"}]}})",
                             "test.json");
    ScreenRoot::Get().SetWindow({540, 960});
    Templates::Get().Add("window", R"(
column
  box #first width=400 height=200
    SwipeRotate waitingTimeToGoBack=1 goBackTime=1
    LivePicture models=red
  box #second width=3000 height=1500 pad=0,0,0,500
    LivePicture models=blue,blue
)");
    window = Templates::Get().Create("window", ScreenRoot::Get());
    Loop::Frame(0.01);
  }
  LivePicture& Get(std::string_view name) { return *window->FindObject(name)->Find<LivePicture>(); }
};

size_t CountFigures() {
  std::vector<Figure*> all;
  Scene::Get().Root().CollectBelow(all);
  return all.size();
}

}  // namespace

TEST_CASE("live pictures show their own models, as large as they are seen") {
  Gallery gallery;
  auto device = GraphicsDevice::Open({.width = 54, .height = 96, .offscreen = true});
  REQUIRE(device);
  WorldRenderer renderer;
  Stage::Get().Draw(renderer, {54, 96});
  auto first = gallery.Get("first").Texture(), second = gallery.Get("second").Texture();
  CHECK(first->Width() == 200);
  CHECK(first->Height() == 100);
  CHECK(second->Width() == 1024);
  CHECK(second->Height() == 341);
  Image red = first->ReadPixels(), blue = second->ReadPixels();
  CHECK(red.At(100, 50)[0] > 60);
  CHECK(red.At(100, 50)[2] == 0);
  CHECK(red.At(2, 2)[3] == 0);
  for (int x : {400, 624}) {
    CHECK(blue.At(x, 170)[2] > 60);
    CHECK(blue.At(x, 170)[0] == 0);
  }
}

TEST_CASE("a live picture is drawn only while it is seen, and leaves nothing behind") {
  Gallery gallery;
  std::weak_ptr<RenderTexture> texture = gallery.Get("first").Texture();
  auto& cameras = Stage::Get().cameras;
  CHECK(cameras.size() == 2);
  gallery.window->alpha = 0;
  Loop::Frame(0.01);
  CHECK(cameras.empty());
  gallery.window->alpha = 1;
  Loop::Frame(0.01);
  CHECK(cameras.size() == 2);

  gallery.window->SetActive(false);
  CHECK(cameras.empty());
  CHECK(texture.expired());
  gallery.window->SetActive(true);
  Loop::Frame(0.01);
  texture = gallery.Get("first").Texture();
  CHECK_FALSE(texture.expired());

  CHECK(CountFigures() == 3);
  gallery.Get("second").Show({{"red", {}, ""}});
  Loop::Frame(0.01);
  CHECK(CountFigures() == 2);
  gallery.window->Destroy();
  Loop::Frame(0.01);
  CHECK(texture.expired());
  CHECK(CountFigures() == 0);
}

TEST_CASE("a finger turns the figures, and later they turn back unless it comes again") {
  Gallery gallery;
  auto& figure = gallery.Get("first").At(0).Owner();
  auto Degrees = [&] { return std::atan2(figure.World().z.x, figure.World().z.z) / kDegrees; };
  auto& area = ElementOf(gallery.Get("first"));
  Vector2 middle = area.ToCanvas(area.Size() * .5f) * ScreenRoot::Get().PixelsPerUnit();
  Finger finger;
  finger.Press(middle);
  finger.MoveTo(middle + Vector2{50, 0});
  finger.Lift();
  CHECK(Degrees() == doctest::Approx(10));  // 100 units: its front follows the finger
  Loop::Frame(0.9);
  CHECK(Degrees() == doctest::Approx(10));
  Loop::Frame(0.6);
  float onTheWay = Degrees();
  CHECK(onTheWay < 9);
  CHECK(onTheWay > 1);
  finger.Press(middle);
  Loop::Frame(2);
  CHECK(Degrees() == doctest::Approx(onTheWay));
  finger.Lift();
  for (int i = 0; i < 3; ++i) Loop::Frame(1);
  CHECK(Degrees() == doctest::Approx(0));
}
