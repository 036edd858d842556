// Keeps what takes long to make in files, under the hash of all that it is made from.
#pragma once
#include <functional>
#include <initializer_list>
#include <map>
#include <mutex>
#include <set>
#include <string>
#include <string_view>

class Workshop {
 public:
  // The code is that of the project, by its path.
  Workshop(std::string folder, const std::map<std::string, std::string>& code)
      : folder(std::move(folder)), code(code) {}

  // Of the code whose change may change a result: the beginnings of its paths.
  std::string HashOf(std::initializer_list<std::string_view> makers) const;
  // Any thread may call. An empty result is not kept.
  std::string Make(const std::string& recipe, const std::function<std::string()>& make);
  void RemoveUnused();

 private:
  std::string folder;
  const std::map<std::string, std::string>& code;
  std::mutex lock;
  std::set<std::string> used;
};
