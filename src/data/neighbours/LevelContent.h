#pragma once
#include <string>

#include "data/neighbours/Upward.h"
#include "engine/content/Content.h"
#include "engine/content/Sprite.h"

class SceneObject;

// Loads what is shown on the running level; it stays in memory until the level ends. Null where it fails.
struct LevelContent {
  virtual ~LevelContent() = default;
  virtual SpriteRef GetSpriteSync(const std::string& key) { return Run::Get<Content>().Load<Sprite>(key); }
  virtual Task<SpriteRef> GetSprite(std::string key) {
    return Run::Get<Content>().LoadAsync<Sprite>(std::move(key));
  }
  // A new object from that template.
  virtual SceneObject* InstantiatePrefabSync(const std::string& /*key*/) { return nullptr; }
};
