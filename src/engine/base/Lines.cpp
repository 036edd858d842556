#include "engine/base/Lines.h"

#include <algorithm>
#include <cctype>

#include <fmt/format.h>

#include "engine/base/Numbers.h"
#include "engine/base/Text.h"

namespace {

class Parser {
 public:
  explicit Parser(LinesFile& file) : file(file) {}

  void Parse(std::string_view text) {
    Line top;
    open = {&top};
    while (!text.empty()) {
      size_t end = std::min(text.find('\n'), text.size());
      ++row;
      ParseRow(text.substr(0, end));
      text.remove_prefix(std::min(text.size(), end + 1));
    }
    file.lines = std::move(top.children);
  }

 private:
  void Complain(std::string_view problem) { file.Complain(problem, row); }

  void ParseRow(std::string_view text) {
    if (text.ends_with('\r')) text.remove_suffix(1);
    size_t indent = text.find_first_not_of(' ');
    if (indent == text.npos || text.substr(indent).starts_with("//")) return;
    if (text[indent] == '\t') return Complain("indent with spaces, not tabs");
    if (indent % 2) return Complain("indent by two spaces");
    auto parts = Split(text.substr(indent));
    if (!parts) return Complain("a quote is not closed");

    Line line{.row = row};
    for (auto part : *parts) Take(line, part);
    size_t depth = indent / 2;
    if (depth >= open.size()) return Complain("indented too far");
    if (line.kind.empty()) return Continue(*open[depth], line);
    open.resize(depth + 1);
    open.push_back(&open.back()->children.emplace_back(std::move(line)));
  }

  // Parts end at blanks, but not inside quotes. None if a quote stays open.
  static std::optional<std::vector<std::string_view>> Split(std::string_view text) {
    std::vector<std::string_view> parts;
    bool isQuoted = false;
    for (size_t i = 0, start = 0; i <= text.size(); ++i) {
      if (i < text.size() && text[i] == '"') isQuoted = !isQuoted;
      if (i < text.size() && (isQuoted || text[i] != ' ')) continue;
      if (isQuoted) return {};
      auto part = text.substr(start, i - start);
      if (part.starts_with("//")) break;
      if (!part.empty()) parts.push_back(part);
      start = i + 1;
    }
    return parts;
  }

  static std::string WithoutQuotes(std::string_view text) {
    std::string plain(text);
    std::erase(plain, '"');
    return plain;
  }

  void Take(Line& line, std::string_view part) {
    size_t equals = part[0] == '"' ? part.npos : part.find('=');
    if (equals != part.npos) {
      AddValue(line, {std::string(part.substr(0, equals)), WithoutQuotes(part.substr(equals + 1)), row});
    } else if (part[0] == '"') {
      line.text = WithoutQuotes(part);
    } else if (part[0] == '#') {
      line.ids.emplace_back(part.substr(1));
    } else if (line.kind.empty()) {
      line.kind = part;
    } else {
      line.words.emplace_back(part);
    }
  }

  void AddValue(Line& line, Line::Value value) {
    if (line.Find(value.name)) return Complain(value.name + " is given twice");
    line.values.push_back(std::move(value));
  }

  void Continue(Line& above, Line& more) {
    if (&above == open[0]) return Complain("there is nothing to continue");
    for (auto& value : more.values) AddValue(above, std::move(value));
  }

  LinesFile& file;
  std::vector<Line*> open;  // open[n] takes the lines that are indented n times
  int row = 0;
};

// The number of letters to add, remove or replace.
size_t Distance(std::string_view a, std::string_view b) {
  std::vector<size_t> distances(b.size() + 1);
  for (size_t j = 0; j <= b.size(); ++j) distances[j] = j;
  for (size_t i = 1; i <= a.size(); ++i) {
    size_t diagonal = distances[0]++;
    for (size_t j = 1; j <= b.size(); ++j) {
      bool differs = std::tolower((unsigned char)a[i - 1]) != std::tolower((unsigned char)b[j - 1]);
      size_t replaced = diagonal + differs;
      diagonal = distances[j];
      distances[j] = std::min({distances[j] + 1, distances[j - 1] + 1, replaced});
    }
  }
  return distances.back();
}

}  // namespace

const std::string* Line::Find(std::string_view name) const {
  auto found = std::ranges::find(values, name, &Value::name);
  return found == values.end() ? nullptr : &found->value;
}

LinesFile LinesFile::Parse(std::string name, std::string_view text) {
  LinesFile file{.name = std::move(name), .lines = {}, .problems = {}};
  Parser(file).Parse(text);
  return file;
}

void LinesFile::Complain(std::string_view problem, int row) {
  problems.push_back(fmt::format("{}:{}: {}", name, row, problem));
}

std::string DidYouMean(std::string_view word, const std::vector<std::string>& known) {
  size_t least = word.size() / 3 + 2;
  const std::string* nearest = nullptr;
  for (auto& candidate : known) {
    size_t distance = Distance(word, candidate);
    if (distance >= least) continue;
    least = distance;
    nearest = &candidate;
  }
  return nearest ? fmt::format(", did you mean '{}'?", *nearest) : "";
}

std::optional<std::vector<float>> ReadNumbers(std::string_view list) {
  std::vector<float> numbers;
  for (auto& part : Split(list, ',')) {
    auto number = ParseNumber(part);
    if (!number) return {};
    numbers.push_back(float(*number));
  }
  return numbers;
}
