#include "app/Upkeep.h"

#include "advertising/AdManager.h"
#include "engine/tasks/Loop.h"
#include "game/SettingsStorage.h"
#include "game/base/ServerTime.h"
#include "game/player/PlayerUserStorage.h"
#include "server/SaveCommand.h"

static std::string LastPurchase() {
  auto& granted = PlayerUserStorage::Get().GetData().grantedPurchases;
  return granted.empty() ? "" : granted.back();
}

// A save that fails is not sent again before the next one is due. What was bought leaves at once: the player may
// go on playing on another device.
Routine<> Upkeep(DataManagement::IStoragesContainer& storagesContainer) {
  std::string savedPurchase = LastPurchase();
  for (double nextSaveTime = 0;; co_await Seconds(2)) {
    AdManager::Get().TryLoadInterstitial();
    double now = Time::RealNow();  // the player can't turn it back
    bool isDue = nextSaveTime < now || savedPurchase != LastPurchase();
    if (!Utility::IsSetTimeDiffServer() || !isDue) continue;
    savedPurchase = LastPurchase();
    GetSaveTimeCommand::SendRequest(storagesContainer).Forget();
    nextSaveTime = now + SettingsStorage::Get().GetSaveSendInterval();
  }
}
