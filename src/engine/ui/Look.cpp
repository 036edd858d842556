#include "engine/ui/Look.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include "engine/base/Log.h"
#include "engine/base/Run.h"
#include "engine/content/Content.h"
#include "engine/content/Document.h"

using nlohmann::ordered_json;

Look::Look() {
  auto file = Content::Get().Load<Document>("look/tokens.json");
  auto tokens = ordered_json::parse(file ? file->text : "", nullptr, false);
  if (tokens.is_discarded()) {
    Log::Error("look/tokens.json can't be read");
    return;
  }

  for (auto& [section, words] : tokens.items()) {
    if (!words.is_object()) continue;
    for (auto& [word, value] : words.items()) {
      if (value.is_number()) numbers[section + "." + word] = value;
    }
  }
  auto addColour = [&](const std::string& section, const std::string& word, const ordered_json& value) {
    auto colour = value.is_string() ? ParseColour(value.get<std::string>()) : std::nullopt;
    if (!colour) return;
    colours.emplace(word, *colour);
    colours.emplace(section + "." + word, *colour);
  };
  for (auto& [section, words] : tokens["colours"].items()) {
    addColour("colours", section, words);
    if (!words.is_object()) continue;
    for (auto& [word, value] : words.items()) {
      addColour(section, word, value);
      if (!value.is_object()) continue;
      for (auto& [part, colour] : value.items()) addColour(section + "." + word, part, colour);
      addColour(section, word, value["body"]);  // a button's name stands for its main colour
    }
  }
  for (auto& [word, style] : tokens["text"].items()) {
    texts[word] = {.size = style["size"],
                   .colour = GetColour(style["colour"].get<std::string>()),
                   .outline = style.value("outline", 0.f),
                   .outlineColour = GetColour("text.outline")};
  }
}

const Look& Look::Get() { return Run::Get<Look>(); }

std::optional<float> Look::FindNumber(std::string_view section, std::string_view word) const {
  auto found = numbers.find(fmt::format("{}.{}", section, word));
  return found == numbers.end() ? std::nullopt : std::optional(found->second);
}

float Look::Number(std::string_view section, std::string_view word) const {
  auto number = FindNumber(section, word);
  if (!number) Log::Error("look/tokens.json has no {}.{}", section, word);
  return number.value_or(0);
}

std::optional<Colour> Look::FindColour(std::string_view word) const {
  auto found = colours.find(word);
  return found == colours.end() ? ParseColour(word) : found->second;
}

Colour Look::GetColour(std::string_view word) const {
  auto colour = FindColour(word);
  if (!colour) Log::Error("look/tokens.json has no colour {}", word);
  return colour.value_or(Colour{});
}

const TextStyle* Look::FindText(std::string_view word) const {
  auto found = texts.find(word);
  return found == texts.end() ? nullptr : &found->second;
}

TextGround Look::GroundOf(std::string_view sprite) const {
  static constexpr std::string_view kButton = "ui-button-";
  if (!sprite.starts_with(kButton)) return {};
  auto outline = colours.find(fmt::format("button.{}.textOutline", sprite.substr(kButton.size())));
  if (outline != colours.end()) return {.outline = outline->second};
  return {.plain = GetColour("ink")};
}

std::vector<std::string> Look::NumberWords(std::string_view section) const {
  std::vector<std::string> words;
  for (auto& [word, number] : numbers) {
    if (word.starts_with(fmt::format("{}.", section))) words.push_back(word.substr(section.size() + 1));
  }
  return words;
}

std::vector<std::string> Look::ColourWords() const {
  std::vector<std::string> words;
  for (auto& [word, colour] : colours) words.push_back(word);
  return words;
}

std::vector<std::string> Look::TextWords() const {
  std::vector<std::string> words;
  for (auto& [word, style] : texts) words.push_back(word);
  return words;
}
