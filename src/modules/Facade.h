#pragma once
#include "engine/objects/Scene.h"

// The interface by which others know a module derives from it and is then reached as IKitchenTools::Get(), as
// soon as the modules are installed.
template <class T>
struct Facade {
  virtual ~Facade() = default;
  static T& Get() { return Scene::Get().Services().Get<T>(); }
};
