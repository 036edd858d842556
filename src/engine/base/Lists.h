// What the standard library of today's compilers lacks.
#pragma once
#include <algorithm>

template <class L, class V>
bool Contains(const L& list, const V& value) {
  return std::ranges::find(list, value) != std::ranges::end(list);
}
