// Many models that never move, such as a level's floor, walls and trees, drawn as few.
#pragma once
#include "engine/render/Model.h"
#include "engine/render/Stage.h"

class Scenery : public StageThing {
 public:
  void Show(const std::vector<ModelInstance>& models);  // in their places in the world

  void TakePlace() override {}
  void Draw(WorldRenderer& renderer) override;

 private:
  std::vector<ModelInstance> merged;
};
