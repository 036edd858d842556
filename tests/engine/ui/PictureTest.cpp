#include <doctest/doctest.h>

#include "engine/objects/Scene.h"
#include "engine/render/CameraView.h"
#include "engine/render/GraphicsDevice.h"
#include "engine/render/ModelLibrary.h"
#include "engine/render/ModelView.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/Stage.h"
#include "engine/render/canvas/CanvasRenderer.h"
#include "engine/tasks/Loop.h"
#include "engine/ui/Picture.h"
#include "engine/ui/ScreenRoot.h"

TEST_CASE("a picture shows what a camera sees, undistorted before its art") {
  Run run;
  auto device = GraphicsDevice::Open({.width = 108, .height = 192, .offscreen = true});
  REQUIRE(device);
  WorldRenderer world;
  CanvasRenderer renderer;

  ModelLibrary::Get().Load(R"({"models": {"block": [{"box": [2, 2, 2], "steps": 0, "colour": "#0000ff"}]}})",
                           "");
  Stage::Get().light.sky = Stage::Get().light.ground = {1, 1, 1};
  auto& block = Scene::Get().Root().AddChild("block");
  block.Add<ModelView>().Show(ModelLibrary::Get().Make("block"));
  auto& eye = block.AddChild("eye");
  eye.SetPosition({0, 1, 9});
  auto& camera = eye.Add<CameraView>();
  camera.height = 4;
  camera.SetTarget(std::make_shared<RenderTexture>(64, 64));

  ScreenRoot::Get().SetWindow({108, 192});
  auto& element = ScreenRoot::Get().AddChild<Element>("wide");
  element.ChangeLayout().size = {1080, 400};
  auto& picture = element.Add<Picture>();
  picture.isBack = true;
  picture.SetSprite("ui-bar-fill");
  picture.tint = {1, 0, 0, 1};
  picture.SetView(camera.Target());

  Loop::Frame(0.1);
  device->BeginFrame();
  Stage::Get().Draw(world, {108, 192});
  renderer.Draw(ScreenRoot::Get().Paint());
  auto image = device->ReadPixels();
  auto isBlue = [&](int x) { return image.At(x, 96)[2] > 200 && image.At(x, 96)[0] < 50; };
  auto isRed = [&](int x) { return image.At(x, 96)[0] > 150 && image.At(x, 96)[2] < 80; };
  CHECK(isBlue(54));
  CHECK(isBlue(47));
  for (int x : {8, 40, 68, 100}) CHECK(isRed(x));
}
