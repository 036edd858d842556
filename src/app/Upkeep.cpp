#include "app/Upkeep.h"

#include "advertising/AdManager.h"
#include "app/SharedSave.h"
#include "engine/tasks/Application.h"
#include "engine/tasks/Loop.h"
#include "game/base/ServerTime.h"
#include "game/base/SettingsStorage.h"
#include "game/player/PlayerUserStorage.h"
#include "ui/messages/OkInfoWindow.h"

static std::string LastPurchase() {
  auto& granted = PlayerUserStorage::Get().GetData().grantedPurchases;
  return granted.empty() ? "" : granted.back();
}

Routine<> TellThatNothingIsStored() {
  constexpr int kCantBeSaved = 9334;
  co_await OkInfoWindow::ShowUntilRead(kCantBeSaved);
}

static Routine<> WatchTheDisk() {
  constexpr double kPause = 300;  // seconds, then the player is reminded
  for (;; co_await RealSeconds(kPause)) {
    co_await Until([] { return !DBHelper::IsAllWritten(); });
    if (!DBHelper::HasRoom()) co_await TellThatNothingIsStored();
  }
}

// Who closes the game may go on playing on another device.
static Routine<> SendLastSave(DataManagement::IStoragesContainer& storagesContainer) {
  constexpr double kPatience = 2;  // seconds
  auto save = SharedSave::Get().Send(storagesContainer);
  co_await UntilOver(save, kPatience);
  Application::Get().Quit();
}

// A save that fails is not sent again before the next one is due. What was bought leaves at once, and so does
// all else when the player leaves: he may go on playing on another device.
Routine<> Upkeep(DataManagement::IStoragesContainer& storagesContainer) {
  Routines meanwhile;
  meanwhile.Start(WatchTheDisk());
  auto leaving = Application::Get().focusChanged.Subscribe([&](bool isThere) {
    if (!isThere) SharedSave::Get().Send(storagesContainer).Forget();
  });
  auto closing =
      Application::Get().closing.Subscribe([&] { meanwhile.Start(SendLastSave(storagesContainer)); });
  std::string savedPurchase = LastPurchase();
  for (double nextSaveTime = 0;; co_await Seconds(2)) {
    AdManager::Get().TryLoadInterstitial();
    double now = Time::RealNow();  // the player can't turn it back
    bool isDue = nextSaveTime < now || savedPurchase != LastPurchase();
    if (!Utility::IsSetTimeDiffServer() || !isDue) continue;
    savedPurchase = LastPurchase();
    SharedSave::Get().Send(storagesContainer).Forget();
    nextSaveTime = now + SettingsStorage::Get().GetSaveSendInterval();
  }
}
