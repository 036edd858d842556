// Reads the project's indented text files, such as window templates and animations, as a tree of lines. A
// line is a kind, its words, #ids, a "text" and name=value pairs, in any order; what belongs to it is
// indented by two more spaces. A deeper line that begins with name=value continues the one above. `//` begins
// a comment.
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

struct Line {
  struct Value {
    std::string name, value;
    int row;
  };
  int row = 0;
  std::string kind;
  std::vector<std::string> words, ids;
  std::optional<std::string> text;
  std::vector<Value> values;
  std::vector<Line> children;

  const std::string* Find(std::string_view name) const;  // the value of that name, or null
};

struct LinesFile {
  std::string name;
  std::vector<Line> lines;            // at the left margin
  std::vector<std::string> problems;  // "name:row: what is wrong", as editors can jump to it

  static LinesFile Parse(std::string name, std::string_view text);
  void Complain(std::string_view problem, int row);
};

// ", did you mean 'this'?" if something is near enough, else nothing.
std::string DidYouMean(std::string_view word, const std::vector<std::string>& known);

// "1,1.12,1" as numbers; none if a part of it is no number.
std::optional<std::vector<float>> ReadNumbers(std::string_view list);
