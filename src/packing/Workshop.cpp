#include "packing/Workshop.h"

#include <algorithm>
#include <filesystem>

#include "engine/base/Cipher.h"
#include "engine/base/Files.h"

std::string Workshop::HashOf(std::initializer_list<std::string_view> makers) const {
  std::string texts;
  for (auto& [file, text] : code) {
    if (std::ranges::any_of(makers, [&](auto maker) { return file.starts_with(maker); })) texts += text;
  }
  return Sha256Hex(texts);
}

std::string Workshop::Make(const std::string& recipe, const std::function<std::string()>& make) {
  auto name = Sha256Hex(recipe);
  {
    std::lock_guard guard(lock);
    used.insert(name);
  }
  if (auto known = ReadFile(folder + "/" + name)) return *known;
  auto made = make();
  if (!made.empty()) WriteFile(folder + "/" + name, made);
  return made;
}

void Workshop::RemoveUnused() {
  if (!std::filesystem::exists(folder)) return;
  for (auto& entry : std::filesystem::directory_iterator(folder)) {
    if (!used.contains(entry.path().filename())) std::filesystem::remove(entry);
  }
}
