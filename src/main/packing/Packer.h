// The packing step: makes the bundles of a running game out of the readable sources in content/.
#pragma once
#include <map>
#include <string>
#include <vector>

#include "main/packing/AddressBook.h"
#include "main/packing/BundleWriter.h"
#include "main/packing/IconSet.h"
#include "main/packing/Uses.h"

struct PackFolders {
  std::string source;       // content/
  std::string destination;  // gets the catalogue and the bundles, and in remote/ what a content host offers
  std::string code;         // src/: what the code asks for is packed too
  std::string icons;        // of the installed icon package
};

class Packer {
 public:
  explicit Packer(PackFolders folders);

  bool Pack();  // at once if nothing has changed since the last time
  // What is named somewhere and made of nothing, a line each.
  std::string Missing();

 private:
  struct Drawing {
    std::string name, svg;
    float scale;  // pixels for a unit of the drawing
  };

  std::string Fingerprint() const;
  void ReadSources();
  void FindUses();
  void AddFiles();
  void AddSprites();
  void AddSounds();
  void AddModels();
  void AddPlaceholders();
  PackedFile& Add(PackedFile file, std::string_view kind, std::string_view source);
  std::string Cached(const std::string& recipe, const std::function<std::string()>& make);

  PackFolders folders;
  std::map<std::string, std::string> sources;  // texts of the content folder by their path in it
  std::string code;                            // that makes pictures and sounds
  AddressBook book;
  IconSet icons;
  Uses uses;
  std::vector<PackedFile> files;
};
