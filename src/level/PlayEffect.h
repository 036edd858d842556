#pragma once
#include <string_view>

#include "engine/render/ParticleEffect.h"

// Plays an effect of the models' data at a place in the object; it takes itself away.
ParticleEffect& PlayEffect(std::string_view name, SceneObject& where, Vector3 place = {});
