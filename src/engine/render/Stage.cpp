#include "engine/render/Stage.h"

#include "engine/base/Run.h"
#include "engine/render/CameraView.h"
#include "engine/render/ParentConstraint.h"
#include "engine/render/WorldRenderer.h"
#include "engine/tasks/Loop.h"

void StageThing::OnEnable() { Stage::Get().things.push_back(this); }
void StageThing::OnDisable() { std::erase(Stage::Get().things, this); }

Stage& Stage::Get() { return Run::Get<Stage>(); }

Stage::Stage() {
  Loop::On(Step::LateUpdate, [this] { TakePlaces(); });
}

// Things first, then what follows them, then the things that hang on those.
void Stage::TakePlaces() {
  for (auto* thing : things) thing->TakePlace();
  for (auto* constraint : constraints) constraint->Follow();
  for (auto* thing : things) thing->TakePlace();
}

void Stage::Draw(WorldRenderer& renderer, Vector2 screen) {
  renderer.Begin();
  for (auto* thing : things) thing->Draw(renderer);
  for (bool intoTexture : {true, false})
    for (auto* camera : cameras) {
      if (bool(camera->Target()) != intoTexture) continue;
      renderer.Render(camera->View(screen));
    }
}
