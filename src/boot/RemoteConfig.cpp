#include "boot/RemoteConfig.h"

#include "app/RemoteConfigValidator.h"
#include "engine/base/Log.h"
#include "engine/device/Preferences.h"
#include "engine/tasks/Loop.h"
#include "game/base/BuildNumber.h"
#include "game/player/PlayerUserStorage.h"
#include "services/RemoteConfiguration.h"

static constexpr const char* kForced = "ForceUpdateFBConfig";
static constexpr const char* kUnproved = "UnprovedRemoteConfig";

Task<> RemoteConfig::FetchDataAsync() {
  Log::Info("Fetching data...");
  auto& configuration = RemoteConfiguration::Get();
  auto& preferences = Preferences::Get();
  bool isNewBuild = PlayerUserStorage::Get().GetVersionNumber() < BuildNumber::Number;
  bool needsNewest = isNewBuild || preferences.GetInt(kForced) == 1 || preferences.GetInt(kUnproved) == 1;
  preferences.SetInt(kForced, 0);
  preferences.SetInt(kUnproved, 1);  // values that end the game may be corrected by the next start
  preferences.Save();
  auto fetched = co_await configuration.Fetch(needsNewest ? 1 : RemoteConfiguration::kUsualAge);
  if (!fetched) throw std::runtime_error(fetched.error());
  co_await configuration.Activate();
  Log::Info("Remote data loaded and ready for use. Last fetch time {}.", configuration.LastFetchTime());
}

void RemoteConfig::Apply() {
  try {
    RemoteConfigValidator::ValidateRemoteConfigData(RemoteConfiguration::Get().Values());
  } catch (const std::exception& failure) {
    Log::Error("[ LevelController ] {}", failure.what());
    Preferences::Get().SetInt(kForced, 1);  // they may be corrected by the next start
  }
}

Task<> RemoteConfig::Prove() {
  constexpr double kTrial = 60;  // seconds
  co_await RealSeconds(kTrial);
  Preferences::Get().SetInt(kUnproved, 0);
}
