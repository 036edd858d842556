#include "engine/objects/Operations.h"

#include "engine/objects/SceneObject.h"

std::function<void(Vector2 finger)> FindOperation(SceneObject& object, std::string_view call) {
  size_t bracket = std::min(call.find('('), call.size());
  std::string argument(call.substr(std::min(bracket + 1, call.size())));
  if (argument.ends_with(')')) argument.pop_back();
  for (auto* place = &object; place; place = place->Parent()) {
    for (auto& component : place->Components()) {
      OperationList list(call.substr(0, bracket));
      component->Type().operations(*component, list);
      if (!list.found) continue;
      return [found = std::move(list.found), argument](Vector2 finger) { found({argument, finger}); };
    }
  }
  return {};
}
