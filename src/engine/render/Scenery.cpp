#include "engine/render/Scenery.h"

#include "engine/render/MergeModels.h"
#include "engine/render/WorldRenderer.h"

COMPONENT(Scenery)

void Scenery::Show(const std::vector<ModelInstance>& models) { merged = MergeModels(models); }

void Scenery::Draw(WorldRenderer& renderer) {
  for (auto& square : merged) renderer.Draw(square);
}
