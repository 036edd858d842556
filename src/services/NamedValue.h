// A value with its name and type, as reports and orders carry them: {"level", 3}, {"placement", "shop"}.
#pragma once
#include <cstdint>
#include <string>
#include <variant>
#include <vector>

struct NamedValue {
  std::string name;
  std::variant<std::string, int64_t, double> value;
};

using NamedValues = std::vector<NamedValue>;  // their order is kept
