#include "app/Upkeep.h"

#include "advertising/AdManager.h"
#include "engine/tasks/Loop.h"
#include "game/SettingsStorage.h"
#include "game/base/ServerTime.h"
#include "server/SaveCommand.h"

// A save that fails is not sent again before the next one is due.
Routine<> Upkeep(DataManagement::IStoragesContainer& storagesContainer) {
  for (double nextSaveTime = 0;; co_await Seconds(2)) {
    AdManager::Get().TryLoadInterstitial();
    double now = Time::RealNow();  // the player can't turn it back
    if (!Utility::IsSetTimeDiffServer() || nextSaveTime >= now) continue;
    GetSaveTimeCommand::SendRequest(storagesContainer).Forget();
    nextSaveTime = now + SettingsStorage::Get().GetSaveSendInterval();
  }
}
