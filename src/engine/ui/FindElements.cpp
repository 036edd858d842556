#include "engine/ui/FindElements.h"

#include <algorithm>

#include "engine/ui/Blueprint.h"

static bool HasId(const Element& element, std::string_view id) {
  auto& origin = element.origin;
  return origin.blueprint && std::ranges::any_of(origin.blueprint->nodes[size_t(origin.node)].ids,
                                                 [&](auto& own) { return own.name == id; });
}

static void Collect(Element& element, std::string_view id, std::vector<Element*>& found) {
  if (HasId(element, id)) found.push_back(&element);
  for (auto* child : element.Children()) {
    if (auto* below = dynamic_cast<Element*>(child)) Collect(*below, id, found);
  }
}

std::vector<Element*> FindElements(Element& root, std::string_view id) {
  std::vector<Element*> found;
  Collect(root, id, found);
  return found;
}
