#include "services/Settings.h"

#include <cstdlib>

#include "engine/base/Log.h"

std::string Settings::Read(const char* variable, const std::string& fallback) {
  const char* value = std::getenv(variable);
  return value && *value ? value : fallback;
}

// A key of another length would encipher records that no later start could read.
static std::string ReadExactly(size_t length, const char* variable, const std::string& fallback) {
  std::string value = Settings::Read(variable, fallback);
  if (value.size() == length) return value;
  Log::Error("{} must have {} characters, not {}: the default is used", variable, length, value.size());
  return fallback;
}

Settings::Settings()
    : home(Read("RESTAURANT_HOME",
                Read("XDG_DATA_HOME", Read("HOME", ".") + "/.local/share") + "/restaurant")),
      content(Read("RESTAURANT_CONTENT", "")),
      backend(Read("RESTAURANT_BACKEND", "http://127.0.0.1:8080")),
      contentMain(Read("RESTAURANT_CONTENT_MAIN", "http://127.0.0.1:8080")),
      contentAdditional(Read("RESTAURANT_CONTENT_ADDITIONAL", contentMain)),
      rowKey(ReadExactly(32, "RESTAURANT_ROW_KEY", "a kitchen key for development...")),
      storeKey(Read("RESTAURANT_STORE_KEY", "")),
      signSalt(ReadExactly(10, "RESTAURANT_SIGN_SALT", "sea-salt-1")) {}
