// Packs the content of the game:  pack SOURCE DESTINATION [--missing]
#include <cstdio>
#include <string>
#include <vector>

#include "engine/base/Files.h"
#include "packing/Packing.h"

int main(int count, char** words) {
  std::vector<std::string> arguments(words + 1, words + count);
  bool listsMissing = std::erase(arguments, "--missing");
  if (arguments.size() != 2) {
    std::fputs(
        "pack SOURCE DESTINATION             makes the bundles of the game\n"
        "pack SOURCE DESTINATION --missing   and lists what is named somewhere but made of nothing\n",
        stderr);
    return 2;
  }
  auto &source = arguments[0], &destination = arguments[1];
  auto project = source + "/..";
  if (!Pack({source, destination, project + "/src", project + "/node_modules/@iconify-json/noto"})) return 1;
  if (listsMissing) std::fputs(ReadFile(destination + "/missing.txt").value_or("").c_str(), stdout);
}
