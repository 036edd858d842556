#include "data/neighbours/LevelContent.h"

#include "engine/content/Content.h"
#include "engine/objects/Scene.h"
#include "engine/render/ModelReference.h"
#include "engine/render/ModelView.h"

SpriteRef LevelContent::GetSpriteSync(const std::string& key) {
  return Run::Get<Content>().Load<Sprite>(key);
}

Task<SpriteRef> LevelContent::GetSprite(std::string key) {
  return Run::Get<Content>().LoadAsync<Sprite>(std::move(key));
}

SceneObject* LevelContent::InstantiatePrefabSync(const std::string& key) {
  auto reference = Run::Get<Content>().Load<ModelReference>(key);
  if (!reference) return nullptr;
  auto& object = Scene::Get().Root().AddChild(key);
  object.Add<ModelView>().Show(reference->Make(ModelLibrary::Get()));
  return &object;
}
