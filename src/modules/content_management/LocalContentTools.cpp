#include "modules/content_management/LocalContentTools.h"

#include "engine/base/Log.h"
#include "engine/objects/Scene.h"
#include "engine/render/ModelReference.h"
#include "engine/render/ModelView.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Templates.h"

namespace {

bool IsModel(const std::string& key) { return key.ends_with(".prefab"); }

bool CheckLoadedContent(bool isLoaded, const std::string& key, std::string_view kind) {
  if (!isLoaded) {
    Log::Error("[ContentManagementLocalLoadAssetsContext] Content not loaded: {} | type: {}", key, kind);
  }
  return isLoaded;
}

SceneObject* Create(const std::string& key, SceneObject& parent) {
  if (IsModel(key)) {
    auto* view = ModelView::Create(key, parent);
    return view ? &view->Owner() : nullptr;
  }
  auto* element = Templates::Get().Create(key, parent);
  CheckLoadedContent(element != nullptr, key, "SceneObject");
  return element;
}

}  // namespace

LocalContentTools& LocalContentTools::Get() { return Run::Get<LocalContentTools>(); }

Task<Content::AnyAsset> LocalContentTools::Load(IContentConsumer* contentConsumer, std::string key,
                                                Content::Kind kind) {
  auto contents = contentConsumer ? contentConsumer->contents : nullptr;
  auto asset = co_await Content::Get().LoadAsync(key, kind);
  if (CheckLoadedContent(asset != nullptr, key, kind.name) && contents) contents->push_back(asset);
  co_return asset;
}

Content::AnyAsset LocalContentTools::LoadSync(IContentConsumer* contentConsumer, const std::string& key,
                                              Content::Kind kind) {
  auto asset = Content::Get().Load(key, kind);
  bool isLoaded = CheckLoadedContent(asset != nullptr, key, kind.name);
  if (isLoaded && contentConsumer) contentConsumer->contents->push_back(asset);
  return asset;
}

void LocalContentTools::FreeContents(IContentConsumer* contentConsumer) {
  if (contentConsumer) contentConsumer->contents->clear();
}

Task<SceneObject*> LocalContentTools::Instantiate(IContentConsumer* contentConsumer, std::string key,
                                                  SceneObject* parent) {
  Ref<SceneObject> place = parent ? parent : &Scene::Get().Root();
  if (!IsModel(key)) {
    co_await Templates::Get().Prepare(key);
  } else if (!co_await GetContent<ModelReference>(contentConsumer, key)) {
    co_return nullptr;
  }
  co_return place ? Create(key, *place) : nullptr;
}

SceneObject* LocalContentTools::InstantiateSync(IContentConsumer* contentConsumer, const std::string& key,
                                                SceneObject* parent) {
  if (IsModel(key) && !GetContentSync<ModelReference>(contentConsumer, key)) return nullptr;
  return Create(key, parent ? *parent : Scene::Get().Root());
}

Task<SpriteRef> LocalContentTools::GetSprite(IContentConsumer* contentConsumer, std::string contentKey,
                                             OnSprite onComplete) {
  auto sprite = co_await GetContent<Sprite>(contentConsumer, std::move(contentKey));
  if (onComplete) onComplete(sprite);
  co_return sprite;
}

SpriteRef LocalContentTools::GetSpriteSync(IContentConsumer* contentConsumer, const std::string& contentKey) {
  return GetContentSync<Sprite>(contentConsumer, contentKey);
}

Task<> LocalContentTools::SetSprite(IContentConsumer* contentConsumer, std::string contentKey, Picture& image,
                                    OnSprite onComplete) {
  Ref<Picture> shown = &image;
  auto sprite = co_await GetSprite(contentConsumer, std::move(contentKey), {});
  if (!shown || shown->Owner().IsBeingDestroyed()) co_return;
  if (sprite) shown->SetSprite(sprite);
  if (onComplete) onComplete(sprite);
}
