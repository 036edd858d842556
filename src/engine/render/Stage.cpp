#include "engine/render/Stage.h"

#include "engine/audio/Sound.h"
#include "engine/base/Run.h"
#include "engine/objects/SceneObject.h"
#include "engine/render/CameraView.h"
#include "engine/render/ParentConstraint.h"
#include "engine/render/WorldRenderer.h"
#include "engine/tasks/Loop.h"

void StageThing::OnEnable() { Stage::Get().things.push_back(this); }
void StageThing::OnDisable() { std::erase(Stage::Get().things, this); }

Stage& Stage::Get() { return Run::Get<Stage>(); }

Stage::Stage() {
  Loop::On(Step::LateUpdate, [this] {
    MoveFollowers();
    MoveListener();
  });
}

// After all movement of a frame. Those that nothing hangs on are only posed when they are drawn.
void Stage::MoveFollowers() {
  auto moveHeld = [this] {
    for (auto* thing : things)
      if (thing->HoldsOthers()) thing->TakePlace();
  };
  moveHeld();
  for (auto* constraint : constraints) constraint->Follow();
  if (!constraints.empty()) moveHeld();  // they may hang on what has followed
}

// Sounds are heard from the place at which the main camera looks: it may itself be far away.
void Stage::MoveListener() const {
  auto* camera = CameraView::Main();
  if (!camera) return;
  const Transform& eye = camera->Owner().World();
  Vector3 ahead = eye.z.Normalized() * -1;
  float distance = ahead.y < 0 ? std::max(0.f, (camera->floor - eye.origin.y) / ahead.y) : 0;
  Sound::Get().SetListener({eye.origin + ahead * distance, eye.x.Normalized()});
}

void Stage::Draw(WorldRenderer& renderer, Vector2 screen) {
  DrawPictures(renderer);
  DrawWindow(renderer, screen, {});
}

void Stage::DrawPictures(WorldRenderer& renderer) {
  renderer.Begin();
  for (auto* thing : things) {
    thing->TakePlace();
    thing->Draw(renderer);
  }
  for (auto* camera : cameras)
    if (camera->Target()) renderer.Render(camera->View({}));
}

void Stage::DrawWindow(WorldRenderer& renderer, Vector2 screen, const Rectangle& covered) {
  if (covered == Rectangle{0, 0, screen.x, screen.y}) return;
  for (auto* camera : cameras) {
    if (camera->Target()) continue;
    WorldView view = camera->View(screen);
    view.covered = covered;
    renderer.Render(view);
  }
}
