#pragma once
#include <functional>
#include <string>

#include "engine/content/Content.h"
#include "engine/content/Sprite.h"
#include "engine/objects/SceneObject.h"
#include "modules/content_management/ContentConsumer.h"

class Picture;

// Loads content for its owner by the keys that tables and code write. What can't be loaded is logged and
// gives null. Without an owner the content stays as long as somebody holds it.
struct ILocalContentTools {
  virtual ~ILocalContentTools() = default;

  template <class T>
  Task<Asset<T>> GetContent(IContentConsumer* contentConsumer, std::string contentKey) {
    co_return std::static_pointer_cast<const T>(
        co_await Load(contentConsumer, std::move(contentKey), Content::KindOf<T>()));
  }
  template <class T>
  Asset<T> GetContentSync(IContentConsumer* contentConsumer, const std::string& contentKey) {
    return std::static_pointer_cast<const T>(LoadSync(contentConsumer, contentKey, Content::KindOf<T>()));
  }
  virtual void FreeContents(IContentConsumer* contentConsumer) = 0;

 protected:
  virtual Task<Content::AnyAsset> Load(IContentConsumer*, std::string key, Content::Kind) = 0;
  virtual Content::AnyAsset LoadSync(IContentConsumer*, const std::string& key, Content::Kind) = 0;
};

// What is mostly done with content.
struct ILocalContentExtensionTools {
  virtual ~ILocalContentExtensionTools() = default;

  // A new object from the template or model of that key, as its component T. Without a parent it stands at
  // the root.
  template <class T>
  Task<T*> InstantiatePrefab(IContentConsumer* contentConsumer, std::string contentKey, SceneObject* parent,
                             std::function<void(T*)> onComplete = {}) {
    SceneObject* object = co_await Instantiate(contentConsumer, std::move(contentKey), parent);
    auto* component = object ? object->FindBelow<T>() : nullptr;
    if (onComplete) onComplete(component);
    co_return component;
  }
  template <class T>
  T* InstantiatePrefabSync(IContentConsumer* contentConsumer, const std::string& contentKey,
                           SceneObject* parent) {
    auto* object = InstantiateSync(contentConsumer, contentKey, parent);
    return object ? object->FindBelow<T>() : nullptr;
  }

  using OnSprite = std::function<void(const SpriteRef&)>;
  virtual Task<SpriteRef> GetSprite(IContentConsumer* contentConsumer, std::string contentKey,
                                    OnSprite onComplete = {}) = 0;
  virtual SpriteRef GetSpriteSync(IContentConsumer* contentConsumer, const std::string& contentKey) = 0;
  // An image that is gone by then hears nothing, and neither does onComplete.
  virtual Task<> SetSprite(IContentConsumer* contentConsumer, std::string contentKey, Picture& image,
                           OnSprite onComplete = {}) = 0;

 protected:
  virtual Task<SceneObject*> Instantiate(IContentConsumer*, std::string key, SceneObject* parent) = 0;
  virtual SceneObject* InstantiateSync(IContentConsumer*, const std::string& key, SceneObject* parent) = 0;
};
