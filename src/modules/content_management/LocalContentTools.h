#pragma once
#include "modules/content_management/ILocalContentTools.h"

class LocalContentTools : public ILocalContentTools, public ILocalContentExtensionTools {
 public:
  void FreeContents(IContentConsumer* contentConsumer) override;

  Task<SpriteRef> GetSprite(IContentConsumer* contentConsumer, std::string contentKey,
                            OnSprite onComplete) override;
  SpriteRef GetSpriteSync(IContentConsumer* contentConsumer, const std::string& contentKey) override;
  Task<> SetSprite(IContentConsumer* contentConsumer, std::string contentKey, Picture& image,
                   OnSprite onComplete) override;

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
