// The packing step: makes the bundles of a running game out of the readable sources in content/.
#pragma once
#include <string>

struct PackFolders {
  std::string source;  // content/
  // Gets the catalogue and the bundles; in its remote/ stands what a content host offers.
  std::string destination;
  std::string code;   // src/: what the code asks for is packed too
  std::string icons;  // the installed icon package
};

// Does nothing if nothing has changed since the last time. What tables or code name and nothing fills gets a
// placeholder and a line in the destination's missing.txt.
bool Pack(const PackFolders& folders);
