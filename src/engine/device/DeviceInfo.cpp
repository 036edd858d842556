#include "engine/device/DeviceInfo.h"

#include <memory>
#include <random>

#include <SDL.h>

#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Run.h"
#include "engine/device/DeviceFolders.h"

namespace {

std::string SystemLanguage() {
  std::unique_ptr<SDL_Locale, decltype(&SDL_free)> preferred(SDL_GetPreferredLocales(), SDL_free);
  if (!preferred || !preferred->language) return "en";
  std::string language = preferred->language;
  return preferred->country ? language + "-" + preferred->country : language;
}

std::string MakeId() {
  std::random_device random;
  return fmt::format("{:08x}{:08x}{:08x}{:08x}", random(), random(), random(), random());
}

}  // namespace

DeviceInfo::DeviceInfo() : language(SystemLanguage()), platform(SDL_GetPlatform()) {}

const std::string& DeviceInfo::Id() {
  if (!id.empty()) return id;
  std::string path = Run::Get<DeviceFolders>().PathOf("device-id");
  if (!path.empty()) id = ReadFile(path).value_or("");
  if (!id.empty()) return id;
  id = MakeId();
  if (!path.empty()) WriteFile(path, id);
  return id;
}
