#pragma once
#include "modules/content_management/ILocalContentTools.h"

// How windows, levels and features load content for their owner, a ContentConsumer:
//
//   auto* box = co_await LocalContentTools::Get().InstantiatePrefab<ModelView>(&consumer, key, parent);
class LocalContentTools : public ILocalContentTools, public ILocalContentExtensionTools {
 public:
  static LocalContentTools& Get();

  void FreeContents(IContentConsumer* contentConsumer) override;

  Task<SpriteRef> GetSprite(IContentConsumer* contentConsumer, std::string contentKey,
                            OnSprite onComplete = {}) override;
  SpriteRef GetSpriteSync(IContentConsumer* contentConsumer, const std::string& contentKey) override;
  Task<> SetSprite(IContentConsumer* contentConsumer, std::string contentKey, Picture& image,
                   OnSprite onComplete = {}) override;

 protected:
  Task<Content::AnyAsset> Load(IContentConsumer* contentConsumer, std::string key,
                               Content::Kind kind) override;
  Content::AnyAsset LoadSync(IContentConsumer* contentConsumer, const std::string& key,
                             Content::Kind kind) override;
  Task<SceneObject*> Instantiate(IContentConsumer* contentConsumer, std::string key,
                                 SceneObject* parent) override;
  SceneObject* InstantiateSync(IContentConsumer* contentConsumer, const std::string& key,
                               SceneObject* parent) override;
};
