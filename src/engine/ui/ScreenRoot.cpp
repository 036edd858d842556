#include "engine/ui/ScreenRoot.h"

#include "engine/input/Touches.h"
#include "engine/objects/Scene.h"
#include "engine/render/CameraView.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Paintbox.h"

static constexpr Vector2 kLeast{1080, 1920};
static constexpr float kWidest = 1440;   // of the HUD and of windows: on a tablet they fill the screen
static constexpr float kTrembling = 20;  // of a finger that taps
static constexpr Vector2 kNowhere{-10000, -10000};  // while no camera sees the level

// These two tell the fingers what lies under them.
struct ScreenTouches : TouchLayer {
  ScreenTouches() { Touches::Get().elements = this; }

  SceneObject* ObjectAt(Vector2 pixel) override {
    auto& screen = ScreenRoot::Get();
    return screen.FindTouched(pixel * (1 / screen.PixelsPerUnit()));
  }
  bool IsInteractive(SceneObject& object) const override {
    auto* element = dynamic_cast<Element*>(&object);
    return !element || element->IsInteractableInTree();
  }
};

struct LevelTouches : TouchLayer {
  LevelTouches() { Touches::Get().world = this; }

  SceneObject* ObjectAt(Vector2 pixel) override {
    auto hit = ScreenRoot::Get().HitLevel(pixel);
    return hit ? &hit->collider->Owner() : nullptr;
  }
};

ScreenRoot::ScreenRoot(std::string name) : Element(std::move(name)) {
  Run::Get<ScreenTouches>();
  Run::Get<LevelTouches>();
  ChangeLayout().align = {.5f, .5f};
  SetWindow(kLeast * .5f);
}

ScreenRoot& ScreenRoot::Get() {
  auto& screen = Run::Get<Ref<ScreenRoot>>();
  if (!screen) screen = &Scene::Get().Root().AddChild<ScreenRoot>("screen");
  return *screen;
}

void ScreenRoot::SetWindow(Vector2 pixels, Edges outside) {
  bool isHidden = pixels.x < 1 || pixels.y < 1;  // some systems shrink a minimised window to nothing
  if (isHidden || (pixels == window && outside == covered)) return;
  window = pixels;
  covered = outside;
  pixelsPerUnit = std::min(pixels.x / kLeast.x, pixels.y / kLeast.y);
  Touches::Get().dragDistance = kTrembling * pixelsPerUnit;
  float k = 1 / pixelsPerUnit;
  float beside = std::max(0.f, (pixels.x * k - kWidest) / 2);
  outsideSafeArea = {std::max(outside.left * k, beside), outside.top * k, std::max(outside.right * k, beside),
                     outside.bottom * k};
  SetWidth(pixels.x * k);
  SetHeight(pixels.y * k);
}

void ScreenRoot::SetLanguage(std::string_view language) {
  Paintbox::Get().fonts.SetLanguage(language);
  ContentChanged();
}

Vector2 ScreenRoot::PointOver(Vector3 worldPoint) const {
  auto* camera = CameraView::Main();
  if (!camera) return kNowhere;
  Vector3 pixel = camera->ToCamera(window).ToScreen(worldPoint);
  return Vector2{pixel.x, pixel.y} * (1 / pixelsPerUnit);
}

Rectangle ScreenRoot::BoxOver(const Bounds& worldBox) const {
  auto* camera = CameraView::Main();
  if (!camera) return {kNowhere.x, kNowhere.y, 0, 0};
  Rectangle box = camera->ToCamera(window).ScreenBox(worldBox);
  float k = 1 / pixelsPerUnit;
  return {box.x * k, box.y * k, box.width * k, box.height * k};
}

std::optional<Collider::Hit> ScreenRoot::HitLevel(Vector2 pixel) const {
  auto* camera = CameraView::Main();
  return camera ? Collider::Find(camera->ToCamera(window).RayThrough(pixel)) : std::nullopt;
}

const Canvas& ScreenRoot::Paint() {
  auto& canvas = Paintbox::Get().canvas;
  canvas.Begin(window, pixelsPerUnit);
  Draw(canvas, {});
  return canvas;
}
