#include <algorithm>
#include <filesystem>
#include <fstream>
#include <map>
#include <string>
#include <vector>

#include <doctest/doctest.h>

// Two types of one name in two files compile and link, and then one gets the other's methods.
TEST_CASE("a type's name is taken once") {
  std::map<std::string, std::string> definedIn;
  std::vector<std::filesystem::path> files;
  for (auto folder : {"src", "tests"}) {
    std::ranges::copy(std::filesystem::recursive_directory_iterator(folder), std::back_inserter(files));
  }
  for (auto& file : files) {
    std::ifstream text(file);
    bool isOwn = false;  // in an unnamed namespace
    std::string space;
    for (std::string line; std::getline(text, line);) {
      if (line == "namespace {") isOwn = true;
      if (line == "}  // namespace") isOwn = false;
      if (!isOwn && line.starts_with("namespace ")) space = line.substr(10, line.rfind(" {") - 10) + "::";
      if (line.starts_with("}  // namespace ")) space.clear();
      size_t start = line.starts_with("struct ") ? 7 : line.starts_with("class ") ? 6 : 0;
      if (line.find("[[nodiscard]] ") == start) start += 14;
      if (isOwn || !start || !line.ends_with('{')) continue;
      auto name = space + line.substr(start, line.find_first_of(" <", start) - start);
      auto [known, isNew] = definedIn.emplace(name, file);
      bool isOnce = isNew || known->second == file;  // or a specialisation
      CHECK_MESSAGE(isOnce, name, " stands in ", known->second, " and in ", file.string());
    }
  }
  CHECK(definedIn.size() > 50);
}
