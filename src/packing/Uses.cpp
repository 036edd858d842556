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

float SizeIn(const std::vector<std::string_view>& words) {
  float size = 0;
  for (auto word : words) {
    if (word.starts_with("size=")) std::from_chars(word.data() + 5, word.data() + word.size(), size);
  }
  return size;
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

void Uses::AddPart(const std::string& name, std::string_view text) {
  ForEachLine(text, [&](auto& words) {
    bool isGiven = words[0] == "image" && words.size() > 1 && words[1].starts_with('$');
    if (isGiven) partSizes[name] = std::max(partSizes[name], SizeIn(words));
  });
  AddTemplate(text);
}

void Uses::AddTemplate(std::string_view text) {
  ForEachLine(text, [&](auto& words) {
    auto part = partSizes.find(words[0]);
    float size = std::max(SizeIn(words), part == partSizes.end() ? 0 : part->second);
    for (auto word : words) {
      auto value = word.substr(word.find('=') + 1);
      bool isKind = word.data() == words[0].data() && value == word;
      if (isKind || value.size() < kShortestName || !isSprite(value)) continue;
      auto& largest = sprites.try_emplace(std::string(value)).first->second;
      largest = std::max(largest, size);
    }
  });
}
