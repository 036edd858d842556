#include "engine/device/DeviceInfo.h"

#include <memory>

#include <SDL.h>

#include "engine/base/Cipher.h"
#include "engine/base/Files.h"
#include "engine/base/Lists.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/device/DeviceFolders.h"

namespace {

std::string SystemLanguage() {
  std::unique_ptr<SDL_Locale, decltype(&SDL_free)> preferred(SDL_GetPreferredLocales(), SDL_free);
  if (!preferred || !preferred->language) return "en";
  std::string language = preferred->language;
  return preferred->country ? language + "-" + preferred->country : language;
}

}  // namespace

DeviceInfo::DeviceInfo() : language(SystemLanguage()), platform(SDL_GetPlatform()) {}

const std::string& DeviceInfo::Id() {
  if (!id.empty()) return id;
  std::string path = DeviceFolders::Get().PathOf("device-id");
  if (!path.empty()) id = ReadFile(path).value_or("");
  if (!id.empty()) return id;
  id = MakeUniqueId();
  if (!path.empty()) WriteFile(path, id);
  return id;
}

bool DeviceInfo::HasDecimalComma() const {
  static constexpr std::string_view kWithPoint[] = {"en", "he", "hi", "ja", "ko", "ms", "th", "zh"};
  return !Contains(kWithPoint, std::string_view(language).substr(0, 2));
}

std::string DeviceInfo::NumberText(double value, int mostDecimals) const {
  std::string text = ::NumberText(value, mostDecimals);
  if (HasDecimalComma()) std::ranges::replace(text, '.', ',');
  return text;
}

std::optional<double> DeviceInfo::ParseNumber(std::string_view text) const {
  std::string plain(text);
  std::erase(plain, HasDecimalComma() ? '.' : ',');  // between thousands
  std::ranges::replace(plain, ',', '.');
  return ::ParseNumber(plain);
}
