// Whoever loads content owns it: it stays in memory until its owner frees it or is gone. An owner is a
// window, a kind of bubble, a level: things of different lifetimes have owners of their own.
#pragma once
#include <memory>
#include <vector>

class IContentConsumer {
 public:
  IContentConsumer() = default;
  IContentConsumer(const IContentConsumer&) = delete;
  virtual ~IContentConsumer() = default;

 private:
  friend class LocalContentTools;
  using Contents = std::vector<std::shared_ptr<const void>>;
  std::shared_ptr<Contents> contents = std::make_shared<Contents>();  // a load on its way holds it too
};

class ContentConsumer : public IContentConsumer {};
