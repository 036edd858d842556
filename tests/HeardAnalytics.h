// Stands in for the analytics and notes what they hear, an event in each line.
#pragma once
#include <fmt/format.h>

#include "services/Services.h"

inline std::string TextOf(const std::string& event, const NamedValues& values) {
  std::string text = event;
  for (auto& [name, value] : values) {
    const char* quote = std::holds_alternative<std::string>(value) ? "'" : "";
    std::visit([&](auto& plain) { text += fmt::format(" {}={}{}{}", name, quote, plain, quote); }, value);
  }
  return text + "\n";
}

struct HeardAnalytics : Analytics {
  explicit HeardAnalytics(std::string& heard) : heard(heard) {}
  Task<Outcome<>> Start() override { co_return {}; }
  bool IsReady() const override { return isReady; }
  void SetUserId(std::string) override {}
  void Send(std::string event, NamedValues values) override { heard += TextOf(event, values); }

  std::string& heard;
  bool isReady = true;
};
