// What the standard library of today's compilers lacks.
#pragma once
#include <algorithm>
#include <functional>

template <class L, class V, class P = std::identity>
bool Contains(const L& list, const V& value, P projection = {}) {
  return std::ranges::find(list, value, projection) != std::ranges::end(list);
}
