#include "packing/Uses.h"

#include <algorithm>
#include <charconv>
#include <vector>

namespace {

constexpr std::string_view kNameLetters =
    "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789_-./ ";

constexpr size_t kShortestName = 3;  // the icon "5" is never meant

bool IsAddress(std::string_view text) {
  return text[0] >= 'A' && text[0] <= 'Z' && text.contains('/') &&
         (text.ends_with(".png") || text.ends_with(".prefab"));
}

std::vector<std::string_view> Words(std::string_view line) {
  std::vector<std::string_view> words;
  bool isQuoted = false;
  for (size_t i = 0, start = 0; i <= line.size(); ++i) {
    if (i < line.size() && line[i] == '"') isQuoted = !isQuoted;
    if (i < line.size() && (isQuoted || line[i] != ' ')) continue;
    auto word = line.substr(start, i - start);
    if (word == "//") break;
    if (!word.empty()) words.push_back(word);
    start = i + 1;
  }
  return words;
}

template <class F>
void ForEachLine(std::string_view text, F use) {
  while (!text.empty()) {
    auto line = text.substr(0, text.find('\n'));
    text.remove_prefix(std::min(text.size(), line.size() + 1));
    if (auto words = Words(line); !words.empty()) use(words);
  }
}

float NumberAfter(std::string_view word, size_t start) {
  float number = 0;
  std::from_chars(word.data() + start, word.data() + word.size(), number);
  return number;
}

}  // namespace

void Uses::AddQuoted(const std::string& file, std::string_view text) {
  size_t quote = text.find('"');
  while (quote != text.npos) {
    size_t end = text.find_first_not_of(kNameLetters, quote + 1);
    if (end == text.npos) break;
    auto name = text.substr(quote + 1, end - quote - 1);
    quote = text.find('"', end);
    if (quote != end || name.size() < kShortestName) continue;
    if (IsAddress(name)) {
      addresses[std::string(name)].insert(file);
    } else if (isSprite(name)) {
      sprites.try_emplace(std::string(name));
    }
  }
}

// What a part draws may depend on the numbers that others give it.
void Uses::AddTemplates(const std::map<std::string, std::string_view>& templates) {
  for (auto& [name, text] : templates) AddNumbers(name, text);
  for (auto& [name, text] : templates) AddPart(name, text);
  for (auto& [name, text] : templates) AddTemplate(name, text);
}

void Uses::AddNumbers(const std::string& name, std::string_view text) {
  ForEachLine(text, [&](auto& words) {
    auto& largest = numbers[words[0] == "params" ? name : std::string(words[0])];
    for (auto word : words) {
      size_t sign = std::min(word.find('='), word.size() - 1);
      auto& number = largest[std::string(word.substr(0, sign))];
      number = std::max(number, NumberAfter(word, sign + 1));
    }
  });
}

float Uses::SizeIn(const std::vector<std::string_view>& words, const std::string& user) {
  float size = 0;
  for (auto word : words) {
    if (!word.starts_with("size=")) continue;
    bool isGiven = word.substr(5).starts_with('$');
    size = isGiven ? numbers[user][std::string(word.substr(6))] : NumberAfter(word, 5);
  }
  return size;
}

void Uses::AddPart(const std::string& name, std::string_view text) {
  ForEachLine(text, [&](auto& words) {
    bool isGiven = words[0] == "image" && words.size() > 1 && words[1].starts_with('$');
    if (isGiven) partSizes[name] = std::max(partSizes[name], SizeIn(words, name));
  });
}

void Uses::AddTemplate(const std::string& name, std::string_view text) {
  ForEachLine(text, [&](auto& words) {
    auto part = partSizes.find(words[0]);
    float size = std::max(SizeIn(words, name), part == partSizes.end() ? 0 : part->second);
    for (auto word : words) {
      auto value = word.substr(word.find('=') + 1);
      bool isKind = word.data() == words[0].data() && value == word;
      if (isKind || value.size() < kShortestName || !isSprite(value)) continue;
      auto& largest = sprites.try_emplace(std::string(value)).first->second;
      largest = std::max(largest, size);
    }
  });
}
