// The names of an enum's values, from the compiler itself. The enum must say its type (`enum class`, or
// `enum Kind : uint8_t`), and the values lie between 0 and 127.
#pragma once
#include <cstdint>
#include <optional>
#include <string_view>
#include <utility>
#include <vector>

template <class E>
concept HasEnumeratorNames = std::is_enum_v<E> && requires { E{0}; };

template <class E, E... values>
const char* ListEnumerators() {
  return __PRETTY_FUNCTION__;
}
// In the compiler's own words, because taking them apart while compiling would take long.
template <HasEnumeratorNames E>
const char* EnumeratorList() {
  return []<size_t... i>(std::index_sequence<i...>) {
    return ListEnumerators<E, E(i)...>();
  }(std::make_index_sequence<128>());
}

std::vector<std::string_view> SplitEnumerators(const char* list);  // by value; empty where there is none
std::optional<int64_t> FindEnumerator(const char* list, std::string_view name);

template <HasEnumeratorNames E>
std::string_view NameOf(E value) {
  static const auto names = SplitEnumerators(EnumeratorList<E>());
  return size_t(value) < names.size() ? names[size_t(value)] : "";
}
