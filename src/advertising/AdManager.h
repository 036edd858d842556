// Offers an advertisement for a reward:
//
//   AdManager::Get().Watch("free_chest_ad", [] { GiveChest(); }).Forget();
//
// Each call stands for one showing and ends once: when the reward was given, or when there won't be one. The
// reward is given in any case, even if whoever offered it is gone by then.
#pragma once
#include <functional>
#include <map>
#include <optional>
#include <string>

#include "engine/base/Run.h"
#include "services/Advertising.h"

class AdManager {
 public:
  static constexpr const char* kInterstitialUnit = "7c41d09be25f83a6";

  static AdManager& Get() { return Run::Get<AdManager>(); }

  // Once the player has answered whether advertising may use personal data.
  Task<> Start();
  Task<> FollowConsent();  // he may have changed his answer

  // Something can be watched, or it is not necessary. If not, an advertisement is asked for.
  bool adIsAvailable();
  // True: the reward was given. Subscribers see no advertisement, and tickets are used up first.
  Task<bool> Watch(std::string placement, std::function<void()> giveReward);

  bool IsInterstitialAvailable() const;  // not so soon after an advertisement that was watched
  void TryLoadInterstitial();
  Task<> ShowInterstitial();  // ends when the game can be seen again

 private:
  bool IsReadyOrLoads(AdFormat format, const std::string& unit);

  bool isStarted = false;                       // only while the player allows it
  std::map<std::string, double> lastLoadTimes;  // by unit
  std::optional<double> lastWatchTime;
};
