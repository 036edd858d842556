#include "engine/ui/TemplateLine.h"

#include <cmath>

#include <fmt/format.h>

#include "engine/base/Lines.h"
#include "engine/base/Lists.h"
#include "engine/base/Numbers.h"
#include "engine/base/Text.h"
#include "engine/ui/Look.h"

std::optional<std::string> TemplateLine::TakeWord() {
  if (words.empty()) return {};
  std::string word = words.front();
  words.erase(words.begin());
  return word;
}

bool TemplateLine::TakeWord(std::string_view wanted) { return std::erase(words, wanted) > 0; }

const Blueprint::Value* TemplateLine::Find(std::string_view name) {
  known.emplace_back(name);
  auto* found = Blueprint::Find(values, name);
  if (!found) return nullptr;
  taken.emplace_back(name);
  current = found->place;
  return found;
}

std::optional<std::string> TemplateLine::Take(std::string_view name) {
  auto* value = Find(name);
  return value ? std::optional(value->value) : std::nullopt;
}

std::optional<float> TemplateLine::ReadNumber(const std::string& word, std::string_view section) {
  if (auto number = ParseNumber(word); number && std::isfinite(*number)) return float(*number);
  auto& look = Look::Get();
  if (auto named = look.FindNumber(section, word)) return named;
  auto hint = section.empty() ? ""
                              : fmt::format(" and not in tokens.json under {}{}", section,
                                            DidYouMean(word, look.NumberWords(section)));
  Complain(fmt::format("'{}' is no number{}", word, hint), current);
  return {};
}

std::optional<float> TemplateLine::TakeNumber(std::string_view name, std::string_view section) {
  auto* value = Find(name);
  return value ? ReadNumber(value->value, section) : std::nullopt;
}

std::optional<Length> TemplateLine::TakeLength(std::string_view name, std::string_view section) {
  auto* value = Find(name);
  if (!value) return {};
  if (value->value == "fill") return kFill;
  if (value->value == "fit") return kFit;
  if (value->value.starts_with("toEdge")) {  // toEdge+60
    return Length::ToEdge(value->value == "toEdge" ? 0 : ReadNumber(value->value.substr(6), "").value_or(0));
  }
  auto number = ReadNumber(value->value, section);
  return number ? std::optional<Length>(*number) : std::nullopt;
}

std::vector<float> TemplateLine::TakeNumbers(std::string_view name, std::string_view section) {
  auto* value = Find(name);
  if (!value) return {};
  std::vector<float> numbers;
  for (auto& word : Split(value->value, ',')) numbers.push_back(ReadNumber(word, section).value_or(0));
  return numbers;
}

std::optional<Vector2> TemplateLine::TakePoint(std::string_view name) {
  auto* value = Find(name);
  if (!value) return {};
  static constexpr const char* kPoints[3][3] = {
      {"topLeft", "top", "topRight"}, {"left", "centre", "right"}, {"bottomLeft", "bottom", "bottomRight"}};
  std::vector<std::string> all;
  for (int y : {0, 1, 2}) {
    for (int x : {0, 1, 2}) {
      if (value->value == kPoints[y][x]) return Vector2{float(x) / 2, float(y) / 2};
      all.emplace_back(kPoints[y][x]);
    }
  }
  Complain(fmt::format("'{}' is no place{}", value->value, DidYouMean(value->value, all)), current);
  return {};
}

std::optional<Colour> TemplateLine::TakeColour(std::string_view name) {
  auto* value = Find(name);
  if (!value) return {};
  auto colour = Look::Get().FindColour(value->value);
  if (!colour) {
    Complain(
        fmt::format("no colour '{}'{}", value->value, DidYouMean(value->value, Look::Get().ColourWords())),
        current);
  }
  return colour;
}

std::optional<SpriteRef> TemplateLine::TakeSprite(std::string_view name) {
  auto* value = Find(name);
  if (!value) return {};
  return FindSprite(value->value);
}

SpriteRef TemplateLine::FindSprite(std::string_view name) {
  auto sprite = sprites(name);
  if (!sprite) Complain(fmt::format("no sprite '{}'", name), current);
  return sprite;
}

std::optional<bool> TemplateLine::TakeAnswer(std::string_view name) {
  auto* value = Find(name);
  if (!value) return {};
  if (value->value != "yes" && value->value != "no") {
    Complain(fmt::format("{} takes yes or no, not '{}'", name, value->value), current);
  }
  return value->value == "yes";
}

void TemplateLine::Complain(std::string_view problem, std::string_view where) {
  problems.push_back(fmt::format("{}: {}", where.empty() ? place : where, problem));
}

void TemplateLine::ComplainAboutRest() {
  if (text) Complain(kind + " shows no text; put a text line below it");
  for (auto& word : words) Complain(fmt::format("'{}' means nothing here", word));
  for (auto& value : values) {
    if (Contains(taken, value.name)) continue;
    Complain(fmt::format("no attribute '{}'{}", value.name, DidYouMean(value.name, known)), value.place);
  }
}
