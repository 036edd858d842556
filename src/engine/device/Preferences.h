// Small settings by name: numbers and texts that outlive the game. Changes are written at the end of their
// frame, whole or not at all, so a kill at any moment leaves a readable file.
#pragma once
#include <map>
#include <string>
#include <variant>

#include "engine/base/Run.h"

class Preferences {
 public:
  static Preferences& Get() { return Run::Get<Preferences>(); }

  Preferences();

  bool Has(const std::string& name) const { return values.contains(name); }
  // The fallback is given where nothing, or something of another type, stands under the name.
  int GetInt(const std::string& name, int fallback = 0) const { return Get(name, fallback); }
  float GetFloat(const std::string& name, float fallback = 0) const { return Get(name, fallback); }
  std::string GetText(const std::string& name, std::string fallback = "") const {
    return Get(name, fallback);
  }

  void SetInt(const std::string& name, int value) { Set(name, value); }
  void SetFloat(const std::string& name, float value) { Set(name, value); }
  void SetText(const std::string& name, std::string value) { Set(name, std::move(value)); }
  void Remove(const std::string& name);

  void Save();  // at once

 private:
  using Value = std::variant<int, float, std::string>;

  template <class T>
  T Get(const std::string& name, const T& fallback) const {
    auto found = values.find(name);
    const T* value = found == values.end() ? nullptr : std::get_if<T>(&found->second);
    return value ? *value : fallback;
  }
  void Set(const std::string& name, Value value);
  void Load();

  std::string path;
  std::map<std::string, Value> values;
  bool hasChanged = false;
  double nextTry = 0;  // after a write that failed
};
