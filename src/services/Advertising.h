// Advertisements of several networks, from a service that chooses among them. Each is loaded for a unit,
// which a setting names, and shown once. Nothing is shown before the service is started, which needs the
// player's consent.
//
//   auto shown = co_await Advertising::Get().Show(kUnit, "free_chest_ad");
//   if (shown && shown->isRewarded) GiveReward();
#pragma once
#include "services/Outcome.h"

enum class AdFormat { Rewarded, Interstitial };

struct Advertisement {
  std::string unit;
  AdFormat format = AdFormat::Rewarded;
  std::string placement;    // where in the game it was shown
  std::string network;      // who pays for it
  double revenue = 0;       // in US dollars
  std::string testName;     // the service's name for its way of choosing the network
  bool isRewarded = false;  // it was watched to its end
};

class Advertising {
 public:
  static Advertising& Get();
  virtual ~Advertising() = default;

  virtual Task<Outcome<>> Start() = 0;
  virtual void SetUserId(std::string id) = 0;

  virtual void Load(AdFormat format, std::string unit) = 0;  // may bring nothing: ask again later
  virtual bool IsReady(const std::string& unit) const = 0;
  // Ends when the game can be seen again, or at once if there is nothing to show.
  virtual Task<Outcome<Advertisement>> Show(std::string unit, std::string placement) = 0;
};
