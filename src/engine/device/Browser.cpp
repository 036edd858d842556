#include "engine/device/Browser.h"

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <sstream>
#include <string_view>

#include <SDL.h>

#include "engine/base/Log.h"
#include "engine/device/AwayFromGame.h"

namespace {

constexpr double kLookSeconds = 1;

bool HasDisplay() {
  const char* driver = SDL_GetCurrentVideoDriver();
  return driver && driver != std::string_view("offscreen") && driver != std::string_view("dummy");
}

// SDL doesn't tell when there is none.
bool HasPageOpener() {
#ifdef __linux__
  std::istringstream folders(std::getenv("PATH") ? std::getenv("PATH") : "");
  for (std::string folder; std::getline(folders, folder, ':');) {
    std::error_code ignored;
    if (std::filesystem::exists(folder + "/xdg-open", ignored)) return true;
  }
  return false;
#else
  return true;
#endif
}

}  // namespace

bool Browser::IsPlain(const std::string& address) {
  auto isPlain = [](unsigned char sign) {
    return std::isalnum(sign) || std::string_view("-._~:/?#[]@!$&'()*+,;=%").contains(char(sign));
  };
  size_t host = address.find("://");
  return host != address.npos && host > 0 && host + 3 < address.size() && std::isalnum(address[host + 3]) &&
         std::ranges::all_of(address, isPlain);
}

bool Browser::Open(const std::string& address) {
  std::string scheme = address.substr(0, address.find(':'));
  bool isAllowed = scheme == "https" || scheme == "http" || (!storeScheme.empty() && scheme == storeScheme);
  if (!isAllowed || !IsPlain(address)) {
    Log::Warning("'{}' is no address to open", address);
    return false;
  }
  lastOpened = address;
  if (!HasDisplay()) {
    AwayFromGame(kLookSeconds, address).Forget();
  } else if (!HasPageOpener() || SDL_OpenURL(address.c_str()) != 0) {  // as one argument, without a shell
    Log::Warning("{} can't be opened: xdg-open is missing or fails", address);
    cannotOpen.Raise(address);
  }
  return true;
}
