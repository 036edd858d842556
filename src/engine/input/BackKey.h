// The device's back key; on a keyboard it is Escape. Whoever joined last is asked first.
#pragma once
#include "engine/base/Event.h"
#include "engine/base/Run.h"

class BackKey {
 public:
  static BackKey& Get() { return Run::Get<BackKey>(); }

  using Handler = std::function<bool()>;  // false: not for me, ask the one before

  Subscription Push(Handler handler);
  bool Press();  // answers whether anybody took it

 private:
  using Handlers = std::vector<std::shared_ptr<Handler>>;
  std::shared_ptr<Handlers> handlers = std::make_shared<Handlers>();
};
