#include "engine/ui/LivePicture.h"

#include <algorithm>

#include <fmt/format.h>

#include "engine/base/Run.h"
#include "engine/content/Content.h"
#include "engine/objects/Scene.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/canvas/Canvas.h"
#include "engine/ui/Element.h"
#include "engine/ui/ScreenRoot.h"
#include "engine/ui/SwipeRotate.h"

COMPONENT(LivePicture)

namespace {

constexpr float kPitch = 12, kFieldOfView = 20, kMargin = 1.06f;
constexpr float kLongestSide = 1024;  // of a texture, in pixels

// The stages stand in a row, too far from each other and from the level to be seen from there.
struct StageRow {
  std::vector<Ref<SceneObject>> stages;

  SceneObject& Add() {
    auto free = std::ranges::find_if(stages, [](auto& stage) { return !stage; });
    if (free == stages.end()) free = stages.emplace(free);
    auto& stage = Scene::Get().Root().AddChild("live picture");
    stage.SetPosition({1000 + 300 * float(free - stages.begin()), 0, 0});
    *free = &stage;
    return stage;
  }
};

}  // namespace

void LivePicture::OnCreate() {
  stage = &Run::Get<StageRow>().Add();
  stage->SetActive(false);
  camera = &stage->AddChild("camera").Add<CameraView>();
  camera->fieldOfView = kFieldOfView;
  camera->light = ModelLibrary::Get().UsualLight();
  camera->light->toSun = Vector3{-.3f, .75f, .8f}.Normalized();  // faces are lit from the front
  std::vector<ModelReference> shown;
  for (auto& model : models) shown.push_back({model, {}, ""});
  Show(shown);
}

void LivePicture::Show(const std::vector<ModelReference>& shown) {
  bool isNewGroup = shown.size() != figures.size();
  while (figures.size() > shown.size()) {
    figures.back()->Owner().Destroy();
    figures.pop_back();
  }
  while (figures.size() < shown.size()) figures.push_back(&AddFigure());
  for (size_t i = 0; i < shown.size(); ++i) {
    figures[i]->Show(shown[i].Make(ModelLibrary::Get()));
    auto* below = figures[i]->Owner().FindObject("stand");
    if (below) below->Find<ModelView>()->Show(ModelLibrary::Get().Make(stand));
  }
  LineUp();
  FitCamera();
  if (isNewGroup) LetFingerTurn();
}

void LivePicture::LetFingerTurn() {
  auto* rotate = Owner().FindAbove<SwipeRotate>();
  if (!rotate) return;
  std::vector<SceneObject*> objects;
  for (auto& figure : figures) objects.push_back(&figure->Owner());
  rotate->Init(ElementOf(*rotate), objects);
}

Figure& LivePicture::AddFigure() {
  auto& object = stage->AddChild("figure");
  if (!stand.empty()) object.AddChild("stand").Add<ModelView>();
  auto& figure = object.Add<Figure>();
  if (motion.empty()) return figure;
  figure.Use(Content::Get().Load<AnimatorPlan>(fmt::format("animations/{}.motion", motion)));
  figure.GetAnimator().isInRealTime = true;
  if (!flag.empty()) figure.GetAnimator().SetBool(flag, true);
  return figure;
}

void LivePicture::LineUp() {
  room = {};
  float right = 0;
  for (auto& figure : figures) {
    Bounds bounds;
    std::vector<ModelView*> views;
    figure->Owner().CollectBelow(views);
    for (auto* view : views) {
      auto& model = view->Instance().GetModel();
      if (!model || model->bounds.IsEmpty()) continue;
      bounds.Add(model->bounds.low);
      bounds.Add(model->bounds.high);
    }
    if (bounds.IsEmpty()) continue;
    float reach = std::max({-bounds.low.x, bounds.high.x, -bounds.low.z, bounds.high.z});
    figure->Owner().SetPosition({right + reach, 0, 0});
    room.Add({right, bounds.low.y, -reach});
    room.Add({right += 2 * reach, bounds.high.y, reach});
  }
}

Rectangle LivePicture::Box() const {
  auto [left, top, right, bottom] = Host().GetLayout().pad;
  Vector2 size = Host().Size();
  return {left, top, std::max(0.f, size.x - left - right), std::max(0.f, size.y - top - bottom)};
}

void LivePicture::OnEnable() { stage->SetActive(Host().AlphaInTree() > 0); }

void LivePicture::OnLateFrame() {
  stage->SetActive(Host().AlphaInTree() > 0);
  if (stage->IsActive()) FitTexture();
}

void LivePicture::OnDisable() {
  if (!stage) return;
  stage->SetActive(false);
  camera->SetTarget(nullptr);
}

void LivePicture::OnDestroy() {
  if (stage) stage->Destroy();
}

void LivePicture::FitTexture() {
  if (Host().Size() == Vector2{}) Host().Rebuild();  // it was added in this frame
  Rectangle box = Box();
  float scale = ScreenRoot::Get().PixelsPerUnit();
  scale = std::min(scale, kLongestSide / std::max({box.width, box.height, 1.f}));
  int width = std::max(1, int(std::lround(box.width * scale)));
  int height = std::max(1, int(std::lround(box.height * scale)));
  auto& texture = camera->Target();
  if (texture && texture->Width() == width && texture->Height() == height) return;
  camera->SetTarget(std::make_shared<RenderTexture>(width, height));
  FitCamera();
}

void LivePicture::FitCamera() {
  auto& texture = camera->Target();
  if (!texture || room.IsEmpty()) return;
  float shape = float(texture->Width()) / float(texture->Height());
  Vector3 size = room.Size();
  float length = std::max(size.y, size.x / shape) * kMargin;
  float distance = length / 2 / std::tan(kFieldOfView / 2 * kDegrees) + size.z / 2;
  auto place = Camera::LookingAt(room.Centre(), kPitch, 0, distance).place;
  camera->Owner().SetPosition(place.origin);
  camera->Owner().SetTurn(Quaternion::Euler({-kPitch, 0, 0}));
}

void LivePicture::Draw(Canvas& canvas, const TextGround&) {
  auto& texture = camera->Target();
  if (texture && texture->Id()) canvas.DrawTexture(texture->Id(), Box());
}
