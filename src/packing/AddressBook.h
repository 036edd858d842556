// Which address is made of what: addresses.txt in the content folder.
//
//   Icons/*.png = sprite *
//   Levels/*.prefab = file levels/*.json
//   label night-market = Levels/night-market.prefab
//
//   words sailor-blue = shirt=sky apron=white
//   Staff/*-cook.prefab = model chef $*
//
// A star stands for a name; the last one is the same on both sides. $NAME stands for the words of that name.
#pragma once
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// What the pattern's last star stands for in the text, if the pattern fits; empty without a star.
std::optional<std::string> Fit(std::string_view pattern, std::string_view text);

class AddressBook {
 public:
  explicit AddressBook(std::string_view text);

  struct Line {
    std::string address, kind, source;
  };
  const std::vector<Line>& Lines() const { return lines; }
  // Where many addresses are made in one way, one line becomes a line for each that somebody asks for.
  void Expand(const std::vector<std::string>& asked);

  std::vector<std::string> AddressesOf(std::string_view kind, std::string_view source) const;
  std::vector<std::string> SourcesOf(std::string_view kind, std::string_view address) const;
  std::string LabelOf(std::string_view address) const;  // or nothing
  const std::string& Host() const { return host; }      // address of the downloads

 private:
  void ReadLine(const std::string& line);
  std::string WithWords(std::string source) const;

  std::string host;
  std::vector<Line> lines;
  std::vector<std::pair<std::string, std::string>> labels;  // address pattern, label
  std::map<std::string, std::string> words;
};
