#pragma once
#include <string>

#include "data/neighbours/Upward.h"
#include "engine/content/Sprite.h"
#include "engine/tasks/Task.h"

class SceneObject;

// Loads what is shown on the running level. Null where it fails.
struct LevelContent {
  virtual ~LevelContent() = default;
  virtual SpriteRef GetSpriteSync(const std::string& key);
  virtual Task<SpriteRef> GetSprite(std::string key);
  virtual SceneObject* InstantiatePrefabSync(const std::string& key);  // a new object from that template
};
