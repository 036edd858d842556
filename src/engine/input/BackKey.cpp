#include "engine/input/BackKey.h"

#include "engine/base/Lists.h"

Subscription BackKey::Push(Handler handler) {
  auto entry = std::make_shared<Handler>(std::move(handler));
  handlers->push_back(entry);
  return Subscription([entry, weak = std::weak_ptr(handlers)] {
    if (auto handlers = weak.lock()) std::erase(*handlers, entry);
  });
}

bool BackKey::Press() {
  auto asked = *handlers;  // a handler may leave or join while it is asked
  for (size_t i = asked.size(); i-- > 0;) {
    bool isStillThere = Contains(*handlers, asked[i]);
    if (isStillThere && (*asked[i])()) return true;
  }
  return false;
}
