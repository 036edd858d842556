#include "engine/render/CameraView.h"

#include "engine/objects/SceneObject.h"
#include "engine/render/RenderTexture.h"

COMPONENT(CameraView)

void CameraView::OnEnable() { Stage::Get().cameras.push_back(this); }
void CameraView::OnDisable() { std::erase(Stage::Get().cameras, this); }

CameraView* CameraView::Main() {
  for (auto* camera : Stage::Get().cameras)
    if (!camera->target) return camera;
  return nullptr;
}

Camera CameraView::ToCamera(Vector2 screen) const {
  Camera camera;
  camera.place = Owner().World();
  camera.height = height;
  camera.fieldOfView = fieldOfView;
  camera.screen = target ? Vector2{float(target->Width()), float(target->Height())} : screen;
  return camera;
}

WorldView CameraView::View(Vector2 screen) const {
  const Stage& stage = Stage::Get();
  WorldView view{ToCamera(screen), light.value_or(stage.light), stage.background,
                 stage.hasShadows && hasShadows, target.get()};
  view.light.floor = floor;
  if (target) view.background = {0, 0, 0, 0};
  return view;
}
