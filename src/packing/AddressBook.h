// Which address is made of what: addresses.txt in the content folder.
//
//   Icons/*.png = sprite *
//   Dishes/burger.prefab = model dishBurger
//   Levels/*.prefab = file levels/*.json
//   host = https://CDN_PATH
//   label night-market = Levels/night-market.prefab Maps/night-market-*.png
//
// A star stands for a name; the last one is the same on both sides.
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// What the pattern's last star stands for in the text, if the pattern fits; empty without a star.
std::optional<std::string> Fit(std::string_view pattern, std::string_view text);
std::string WithStar(std::string pattern, std::string_view star);

class AddressBook {
 public:
  explicit AddressBook(std::string_view text);

  struct Line {
    std::string address, kind, source;
  };
  const std::vector<Line>& Lines() const { return lines; }
  std::vector<std::string> AddressesOf(std::string_view kind, std::string_view source) const;
  std::string LabelOf(std::string_view address) const;  // or nothing
  const std::string& Host() const { return host; }      // address of the downloads

 private:
  std::string host;
  std::vector<Line> lines;
  std::vector<std::pair<std::string, std::string>> labels;  // address pattern, label
};
