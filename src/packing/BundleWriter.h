// Writes bundles and the catalogue that leads to them.
#pragma once
#include <string>
#include <vector>

#include "engine/content/Catalogue.h"

struct PackedFile {
  std::string name{}, bytes{};
  std::string properties{};  // a JSON object, or empty
  std::vector<std::string> addresses{};
  std::string bundle{};
  std::string label{};  // which the bundle can be downloaded by; empty: none
};

// The same files give the same bytes.
std::string ZipArchive(const std::vector<const PackedFile*>& files);

// Writes the folder's catalogue and bundles anew, if they differ, and removes the bundles that it no longer
// names.
// The host is that of further downloads.
bool WriteBundles(const std::string& folder, const std::vector<const PackedFile*>& files,
                  const std::string& host = "");
