#include "main/WindowSamples.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <optional>
#include <set>
#include <sstream>

#include "engine/base/Lists.h"
#include "engine/base/Log.h"
#include "engine/ui/Blueprint.h"
#include "engine/ui/FindElements.h"
#include "engine/ui/Paintbox.h"
#include "engine/ui/ScreenRoot.h"
#include "engine/ui/Templates.h"
#include "engine/ui/Text.h"
#include "game/texts/LocalizationStorage.h"

namespace fs = std::filesystem;

namespace {

// The lines of a list in content/templates, cut after their first word.
std::vector<std::pair<std::string, std::string>> ReadList(const std::string& name) {
  std::vector<std::pair<std::string, std::string>> lines;
  std::ifstream file("content/templates/" + name);
  for (std::string line; std::getline(file, line);) {
    if (!line.starts_with('#'))
      lines.emplace_back(line.substr(0, line.find(' ')), line.substr(line.find(' ') + 1));
  }
  return lines;
}

// A text of the game with the places where values stand in it: "{0}: reach level {1}".
struct TextForm {
  int id;
  std::vector<std::string> between;  // what stands before, between and behind the values
  std::vector<size_t> values;

  explicit TextForm(const LocalizationData& row) : id(row.id) {
    std::string rest = row.localizations[0];
    for (size_t at; (at = rest.find('{')) != rest.npos; rest.erase(0, at + 3)) {
      between.push_back(rest.substr(0, at));
      values.push_back(size_t(rest[at + 1] - '0'));
    }
    between.push_back(rest);
  }

  size_t Letters() const {
    size_t letters = 0;
    for (auto& part : between) letters += part.size();
    return letters;
  }

  // The values with which it reads like this text.
  std::optional<std::vector<std::string>> Match(const std::string& text) const {
    if (!text.starts_with(between[0]) || !text.ends_with(between.back())) return {};
    std::vector<std::string> found(10);
    size_t at = between[0].size();
    for (size_t i = 0; i < values.size(); ++i) {
      bool isLast = i + 1 == values.size();
      size_t end = isLast ? text.size() - between.back().size() : text.find(between[i + 1], at);
      if (end == text.npos || end <= at) return {};
      found[values[i]] = text.substr(at, end - at);
      at = end + between[i + 1].size();
    }
    return found;
  }
};

// Finds the game's texts by how they read in English.
class EnglishTexts {
 public:
  EnglishTexts() {
    LocalizationStorage::Get().InitItems();
    for (auto& row : LocalizationStorage::Get().All()) {
      TextForm form(row);
      if (form.values.empty())
        ids.emplace(row.localizations[0], row.id);
      else if (form.Letters() > 1)
        forms.push_back(std::move(form));
    }
    // "Open: {0}" is tried before "{1}: {0}".
    std::ranges::sort(forms, std::greater(), [](auto& form) { return std::pair(form.Letters(), -form.id); });
    for (auto& [name, numbers] : ReadList("families.txt")) families.push_back(ReadNumbers(numbers));
  }

  // Samples that no text of the game reads like, such as names and numbers, stay as they are.
  std::string Translate(const std::string& text, const TextStyle& style) const {
    if (auto known = ids.find(text); known != ids.end()) return WidestInPlaceOf(known->second, style);
    if (auto seconds = ReadTime(text)) return WidestTime(text, *seconds, style);
    if (size_t end = text.rfind(" +"); end != text.npos)  // "Your cooking speed +25%"
      return Translate(text.substr(0, end), style) + text.substr(end);
    for (auto& form : forms) {
      auto values = form.Match(text);
      if (!values) continue;
      for (auto& value : *values) value = Translate(value, style);
      return Utility::Translate(form.id, *values);
    }
    return text;
  }

 private:
  static std::vector<int> ReadNumbers(const std::string& text) {  // "10013-10024 13110"
    std::vector<int> numbers;
    std::istringstream words(text);
    for (std::string word; words >> word;) {
      int last = std::stoi(word.substr(word.find('-') + 1));
      for (int number = std::stoi(word); number <= last; ++number) numbers.push_back(number);
    }
    return numbers;
  }

  static std::optional<int> ReadTime(const std::string& text) {  // "4m 12s"
    static const std::map<char, int> kUnits{{'d', 86400}, {'h', 3600}, {'m', 60}, {'s', 1}};
    std::istringstream words(text);
    int seconds = 0, count = 0;
    for (char unit; words >> count >> unit;) {
      if (!kUnits.contains(unit)) return {};
      seconds += count * kUnits.at(unit);
    }
    return seconds && words.eof() ? std::optional(seconds) : std::nullopt;
  }

  // A time with two units counts down, and gets wider on its way: "1d 14h" becomes "23h 58m".
  static std::string WidestTime(const std::string& text, int seconds, const TextStyle& style) {
    std::vector<int> shown{seconds};
    for (int later : {23 * 3600 + 58 * 60, 58 * 60 + 58}) {
      if (later < seconds && text.contains(' ')) shown.push_back(later);
    }
    auto width = [&](int one) {
      return Paintbox::Get().fonts.MeasureWidth(Utility::GetLocalizeTime(one), style);
    };
    return Utility::GetLocalizeTime(std::ranges::max(shown, {}, width));
  }

  std::string WidestInPlaceOf(int id, const TextStyle& style) const {
    auto width = [&](int one) { return Paintbox::Get().fonts.MeasureWidth(Utility::Translate(one), style); };
    for (auto& family : families) {
      if (Contains(family, id)) return Utility::Translate(std::ranges::max(family, {}, width));
    }
    return Utility::Translate(id);
  }

  std::map<std::string, int> ids;
  std::vector<TextForm> forms;
  std::vector<std::vector<int>> families;
};

}  // namespace

Element* WindowSample::Create() const {
  Templates::Get().showsSamples = true;
  auto* window = Templates::Get().Create(address, ScreenRoot::Get());
  if (!window) return nullptr;
  window->SetActive(true);
  std::istringstream list(changes);
  for (std::string id; std::getline(list, id, ',');) {
    bool hides = id[0] == '-';
    auto named = FindElements(*window, id.substr(hides));
    for (auto* one : named) one->SetActive(!hides);
    if (named.empty()) Log::Error("{} has no element #{}", address, id);
  }
  return window;
}

std::map<std::string, std::vector<WindowSample>> FindWindowSamples() {
  fs::path folder = "content/templates/windows";
  std::set<fs::path> files;
  for (auto& file : fs::recursive_directory_iterator(folder)) {
    if (file.path().extension() == ".ui") files.insert(file.path().lexically_relative(folder));
  }
  std::map<std::string, std::vector<WindowSample>> groups;
  auto states = ReadList("states.txt");
  for (auto file : files) {
    auto& group = groups[*file.begin()];
    auto address = "templates/windows/" + file.string();
    group.push_back({address});
    file.replace_extension();
    for (auto& [window, changes] : states) {
      if (window == file) group.push_back({address, changes});
    }
  }
  return groups;
}

SampleTexts::SampleTexts(Element& window) {
  std::vector<Text*> all;
  window.CollectBelow(all);
  for (auto* text : all) {
    auto& [blueprint, node] = text->Host().origin;
    auto caption = blueprint ? blueprint->nodes[size_t(node)].caption : "";
    samples.push_back({text, text->GetText(), caption.empty() ? 0 : std::stoi(caption)});
  }
}

void SampleTexts::Show(Languages language) {
  auto& texts = Run::Get<EnglishTexts>();
  Utility::language() = language;
  ScreenRoot::Get().SetLanguage(Utility::LanguageCode());
  for (auto& [text, english, id] : samples)
    text->SetText(id ? Utility::Translate(id) : texts.Translate(english, text->GetStyle()));
}
