// Lets gifts pass by from time to time, while the player runs his restaurant.
#pragma once
#include "engine/objects/Scene.h"
#include "shop/boosts/Banner.h"

class BannerController : public Component, public Published<BannerController> {
 public:
  using Published<BannerController>::Get;

  void OnCreate() override;
  static bool CanShow();
  void ShowHardBannerForce(bool isForceSkip);  // until it is taken
  void ShowBannerImmediately();

  Ref<Banner> softBanner, hardBanner;
  FIELDS(softBanner, hardBanner)

 private:
  Routine<> Schedule();
  Banner& Choose();
};
