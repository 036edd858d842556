#include <filesystem>
#include <fstream>
#include <set>
#include <sstream>
#include <string>
#include <vector>

#include <doctest/doctest.h>

namespace {

struct Layers {
  std::vector<std::string> folders;
  std::set<std::string> allowed;  // "including file, included file"

  explicit Layers(std::istream& text) {
    for (std::string line; std::getline(text, line);) {
      std::istringstream words(line);
      std::string first, from, to, because, reason;
      if (!(words >> first) || first.starts_with('#')) continue;
      if (first != "allow") {
        folders.push_back(first);
      } else {
        bool whole = words >> from >> to >> because >> reason && because == "because";
        CHECK_MESSAGE(whole, "an exception without a reason: ", line);
        allowed.insert(from + ", " + to);
      }
    }
  }

  // That of the innermost folder that is listed.
  size_t Place(const std::string& file) const {
    size_t place = folders.size(), length = 0;
    for (size_t i = 0; i < folders.size(); ++i) {
      if (folders[i].size() <= length || !file.starts_with(folders[i] + "/")) continue;
      place = i;
      length = folders[i].size();
    }
    return place;
  }

  bool InOrder(const std::string& file, const std::string& included) const {
    return Place(included) < folders.size() && Place(file) <= Place(included);
  }
};

std::vector<std::string> ProjectIncludes(const std::filesystem::path& file) {
  std::vector<std::string> includes;
  std::ifstream text(file);
  for (std::string line; std::getline(text, line);) {
    if (line.starts_with("#include \"")) includes.push_back(line.substr(10, line.rfind('"') - 10));
  }
  return includes;
}

}  // namespace

TEST_CASE("a folder includes only itself and the folders below it") {
  std::istringstream text("ui/cards\nui\nengine/ui\nengine/base\n");
  Layers layers(text);
  CHECK(layers.InOrder("ui/Window.h", "ui/Button.h"));
  CHECK(layers.InOrder("ui/Window.h", "engine/ui/Canvas.h"));
  CHECK(!layers.InOrder("engine/ui/Canvas.h", "ui/Window.h"));
  CHECK(!layers.InOrder("ui/Window.h", "unlisted/Thing.h"));
  CHECK(!layers.InOrder("unlisted/Thing.h", "ui/Window.h"));
  CHECK(layers.InOrder("ui/cards/Card.h", "ui/Window.h"));
  CHECK(!layers.InOrder("ui/Window.h", "ui/cards/Card.h"));
}

TEST_CASE("the sources keep the order of the layers") {
  std::ifstream text("tests/layers/order.txt");
  REQUIRE_MESSAGE(text, "run the tests in the project's folder");
  Layers layers(text);
  auto unused = layers.allowed;
  for (auto& entry : std::filesystem::recursive_directory_iterator("src")) {
    if (entry.path().extension() != ".h" && entry.path().extension() != ".cpp") continue;
    std::string file = entry.path().lexically_relative("src");
    for (auto& included : ProjectIncludes(entry.path())) {
      std::string pair = file + ", " + included;
      if (unused.erase(pair) || layers.allowed.contains(pair)) continue;
      CHECK_MESSAGE(layers.InOrder(file, included), file, " includes ", included,
                    ", against tests/layers/order.txt");
    }
  }
  for (auto& pair : unused) FAIL_CHECK("an exception that nothing needs any more: ", pair);
}
