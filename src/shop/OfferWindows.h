// The windows that tell more of an offer than its slot does.
#pragma once
#include "data/neighbours/Upward.h"
#include "data/tables/ShopOfferStorage.h"
#include "engine/base/Log.h"

struct OfferWindows : Upward<OfferWindows> {
  virtual void Show(const ShopOfferData& offer) { Log::Error("Nobody shows offer {}", offer.id); }
};
