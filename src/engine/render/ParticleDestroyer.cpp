/*
 * Destroys its object once the effect's longest piece life, read on the first frame, has passed.
 */
#include "engine/render/ParticleDestroyer.h"

#include "engine/objects/SceneObject.h"
#include "engine/tasks/Loop.h"

COMPONENT(ParticleDestroyer)

void ParticleDestroyer::OnFirstFrame() { StartRoutine(Destroy()); }

Routine<> ParticleDestroyer::Destroy() {
  co_await Seconds(Owner().Find<ParticleEffect>()->LongestLife());
  Owner().Destroy();
}
