#include "level/PlayEffect.h"

#include "engine/objects/SceneObject.h"
#include "engine/render/ModelLibrary.h"

ParticleEffect& PlayEffect(std::string_view name, SceneObject& where, Vector3 place) {
  auto& object = where.AddChild(std::string(name));
  object.SetPosition(place);
  auto& effect = object.Add<ParticleEffect>();
  effect.destroysObject = true;
  effect.Use(ModelLibrary::Get().FindEffect(name));
  effect.Play();
  return effect;
}
