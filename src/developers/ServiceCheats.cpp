#include "developers/ServiceCheats.h"

#include "developers/CheatCounters.h"
#include "developers/InertialSettingsWindow.h"
#include "engine/base/Log.h"
#include "engine/device/Clipboard.h"
#include "engine/device/Preferences.h"
#include "engine/tasks/Application.h"
#include "engine/tasks/Loop.h"
#include "game/AllPlayerRecords.h"
#include "game/base/ServerTime.h"
#include "game/level/ComicsWindows.h"
#include "modules/data_management/IStoragesContainer.h"
#include "rating/RateMeWindow.h"
#include "server/LastSaveTime.h"
#include "services/Services.h"
#include "ui/messages/UpdateWindow.h"

COMPONENT(ServiceCheats)

using enum WindowPriority;

void ServiceCheats::ShowComicsWindow(int comicsId) { ComicsWindows::Get().ShowComicsWindow(comicsId); }
void ServiceCheats::ShowInertWindow() { InertialSettingsWindow::ShowAsync(FromClick).Forget(); }
void ServiceCheats::OpenUpdateWindow() { UpdateWindow::ShowAsync(false, FromClick).Forget(); }
void ServiceCheats::OnShowRateUsClick() { RateUsController::ShowRateUsWindow(); }

void ServiceCheats::ShowStates() {
  bool seesFrames = CheatFPSCounter::Get()->IsActive(), seesCoins = CheatEarnedSoftCounter::Get()->IsActive();
  changeFpsText->SetText(seesFrames ? "Hide FPS" : "Show FPS");
  softEarnText->SetText(seesCoins ? "Hide earned soft" : "Show earned soft");
}
void ServiceCheats::OnChangeFpsClick() {
  CheatFPSCounter::Get()->ChangeState();
  ShowStates();
}
void ServiceCheats::OnSoftEarnClick() {
  CheatEarnedSoftCounter::Get()->ChangeState();
  ShowStates();
}

void ServiceCheats::TestAdConsent() {
  PrivacyConsent::Get().Reset();
  Application::Get().Quit();
}
void ServiceCheats::ForceUpdateFBConfig() { Preferences::Get().SetInt("ForceUpdateFBConfig", 1); }

static Task<> CopyToken() {
  auto token = co_await RemoteConfiguration::Get().InstallationToken();
  if (token) Clipboard::Get().SetText(*token);
}
void ServiceCheats::CheckFBToken() { CopyToken().Forget(); }

// The last step of the game's last frame: nothing of what is still in memory is written after it. Empty
// tables would be taken for a loss, and the backend's save would come back. So there is a new player, who is
// younger than that save.
static Task<> Wipe(DataManagement::IStoragesContainer& storagesContainer) {
  co_await storagesContainer.ClearReadWriteStorages();
  Application::Get().Quit();
  co_await EndOfFrame();
  DBHelper::AllOrNothing([] {
    AllPlayerRecords::ForEach([](auto& records) { records.WipeTable(); });
    DBHelper::CreateTableIfNotExists<PlayerUserData>();
    DBHelper::SaveObject(PlayerUserData());
  });
  SetLastSaveTime(Utility::GetUnixTime());
  Log::Info("WipedSuccessfully");
}
void ServiceCheats::WipePlayer() { Wipe(*storagesContainer).Forget(); }
