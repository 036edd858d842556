#pragma once
#include <string>

#include "engine/base/Log.h"
#include "engine/base/Upward.h"

struct ShopKitElement;

struct KitRewards : Upward<KitRewards> {
  virtual void RewardShopKitElement(const ShopKitElement&, int shopSlotId, const std::string& placement) {
    Log::Error("Nobody grants what kits hold: the reward of slot {} for {} is lost", shopSlotId, placement);
  }
};
