#include "engine/ui/Blueprint.h"

#include <algorithm>

const Blueprint::Value* Blueprint::Find(const Values& values, std::string_view name) {
  auto found = std::ranges::find(values, name, &Value::name);
  return found == values.end() ? nullptr : &*found;
}

std::vector<int> Blueprint::Find(int from, const Class& asking, std::string_view reference) const {
  constexpr int kAnyScope = 0;
  auto collect = [&](int node, int scope, std::string_view id, std::vector<int>& found) {
    for (int i = node; i < nodes[size_t(node)].end; ++i) {
      bool has = std::ranges::any_of(nodes[size_t(i)].ids, [&](const Id& one) {
        return one.name == id && (scope == kAnyScope || one.scope == scope);
      });
      if (has) found.push_back(i);
    }
  };
  if (reference.starts_with('#')) reference.remove_prefix(1);
  size_t dot = std::min(reference.find('.'), reference.size());
  std::vector<int> found;
  collect(from, asking.scope, reference.substr(0, dot), found);
  if (found.empty() && asking.partScope) collect(from, asking.partScope, reference.substr(0, dot), found);
  if (dot == reference.size()) return found;

  std::vector<int> inParts;
  for (int part : found) collect(part, kAnyScope, reference.substr(dot + 1), inParts);
  return inParts;
}
