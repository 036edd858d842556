#include "main/GameStart.h"

#include "advertising/AdManager.h"
#include "app/ApplicationController.h"
#include "app/HapticFeedbackController.h"
#include "app/InternetController.h"
#include "app/RemoteConfigValidator.h"
#include "app/Ticker.h"
#include "data/base/BuildNumber.h"
#include "data/base/ServerTime.h"
#include "data/player/PlayerHelper.h"
#include "data/player/PlayerRecords.h"
#include "data/player/PlayerUserStorage.h"
#include "data/player/StatHelper.h"
#include "data/tables/GameTables.h"
#include "data/tables/Localization.h"
#include "data/tables/QuestStorage.h"
#include "data/tables/SOStorages.h"
#include "data/tables/SettingsStorage.h"
#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "engine/content/Content.h"
#include "engine/device/Preferences.h"
#include "engine/tasks/Loop.h"
#include "engine/ui/ScreenRoot.h"
#include "engine/ui/Templates.h"
#include "hud/HUD.h"
#include "level/LevelController.h"
#include "main/FirstWindows.h"
#include "quests/ActionController.h"
#include "rules/LevelHelper.h"
#include "rules/NewDayStateHelper.h"
#include "rules/SmartActivatorHelper.h"
#include "rules/ThreeDaysRewardController.h"
#include "server/GetSaveCommand.h"
#include "server/LastSaveTime.h"
#include "server/SaveCommand.h"
#include "server/SavesData.h"
#include "server/SocialController.h"
#include "services/Analytics.h"
#include "services/RemoteConfiguration.h"
#include "sound/SoundsManager.h"
#include "shop/AfkController.h"
#include "storage/DBHelper.h"
#include "ui/LocaliztionLabel.h"
#include "ui/loader/FakeLoader.h"
#include "ui/loader/LoaderWindow.h"
#include "ui/messages/OkInfoWindow.h"

using enum ELoaderAppearanceReason;

void GameStart::Construct(DataManagement::IStoragesStartup& startup,
                          DataManagement::IStoragesContainer& container,
                          IGameRemoteContentTools& contentTools, IApplicationStateTools& stateTools,
                          IIOSSupportModuleTools& supportTools) {
  storagesStartup = &startup;
  storagesContainer = &container;
  gameRemoteContentTools = &contentTools;
  applicationStateTools = &stateTools;
  iOSSupportModuleTools = &supportTools;
}

static void Tell(std::string_view step) { Log::Info("[ LevelController ] {}", step); }

static Task<> StartAnalytics() {
  auto outcome = co_await Analytics::Get().Start();
  if (!outcome) Log::Error("[ LevelController ] Analytics can't start: {}", outcome.error());
}

Routine<> GameStart::Start() {
  auto& application = Owner().Add<ApplicationController>();
  auto& internet = Owner().Add<InternetController>();
  Owner().Add<Ticker>();
  Tell("Language loading");
  Utility::LoadSavedLanguageSetting();
  LocaliztionLabel::SwitchLang();
  co_await ShowLoader();
  AdManager::Get().Start().Forget();
  StartAnalytics().Forget();
  StatHelper::SendLoginEvent(false);
  co_await InitTables();
  co_await WaitForRoom();
  co_await SocialController::Get().Start(SocialController::StartGame);
  co_await GetSave();
  co_await InitRecords();
  co_await InitRemoteConfig();
  Tell("Launch server communication");
  co_await application.LaunchServerCommunication();
  // Else the save that was taken would come back over what is played now, if none leaves in this run.
  if (co_await SavesData::Collect(*storagesContainer)) SetLastSaveTime(Utility::GetUnixTime());
  co_await OpenLevel();
  co_await iOSSupportModuleTools->ProcessShowAppTrackingWindow();
  Tell("ApplicationController initialize");
  application.Init();
  Tell("internet controller launching");
  internet.Launch();
  AfkController::Get().Initialize();
  HapticFeedbackController::Init();
  QuestStorage::Get().InitTicketData();
  ThreeDaysRewardController::Get().Init();
  co_await applicationStateTools->SendGameStarted(Loop::ExitToken());
  Tell("Loader window hiding");
  LoaderWindow::Release(LoadLevel);
  StatHelper::SendLoginEvent(true);
  isOver = true;
  StartRoutine(Tick());
}

// A simpler picture comes first, because the loader and the HUD take their time.
Routine<> GameStart::ShowLoader() {
  auto& templates = Templates::Get();
  FakeLoader::Show();
  co_await NextFrame();
  co_await SOStorages::Init();
  co_await HUD::CreateHudAsync();
  HUD::Get()->Owner().Add<FirstWindows>();
  templates.Create("OutsidePage", ScreenRoot::Get());
  LoaderWindow::Show(LoadLevel);
  if (auto* fakeLoader = FakeLoader::Get()) fakeLoader->Hide();
  HUD::Get()->CanvasGroupAlpha(1);
  co_await NextFrame();
}

Routine<> GameStart::InitTables() {
  Tell("initing deploy storages");
  InitDeployStorages();
  co_await storagesStartup->InitReadStorages();
  Tell("silence content load");
  gameRemoteContentTools->Init().Forget();  // the player need not wait for the content host
  gameRemoteContentTools->CheckSilenceContent().Forget();
}

// Where nothing can be written, nothing that is played would last.
Routine<> GameStart::WaitForRoom() {
  constexpr int kCantBeSaved = 9334;
  for (; !DBHelper::CanWrite(); co_await NextFrame()) {
    co_await OkInfoWindow::ShowAsync(kCantBeSaved, WindowPriority::FromClick);
    co_await Until([] { return !OkInfoWindow::IsOpenOrLoading(); });
  }
}

Routine<> GameStart::GetSave() {
  Tell("Get save command");
  Routines meanwhile;
  meanwhile.Start(ApplicationController::TellIfSlow());
  co_await GetSaveCommand::SendRequest(*storagesStartup);
  LoaderWindow::SetConnectingActive(false);
}

Routine<> GameStart::InitRecords() {
  Tell("Init user storage");
  InitUserStorages();
  co_await storagesStartup->InitReadWriteStorages();
  PlayerUserStorage::Get().GetData();  // makes a new player's record
  SmartActivatorHelper::Get();         // tables ask them from now on
  ActionController::Get();
  LevelHelper::Get().Init();
  PlayerHelper::Get().Init();
  NewDayStateHelper::TrySendDailyEntryStat();
  SoundsManager::Get().SetUpSoundTheme();
}

// The values of an earlier start hold if there are no newer ones.
Routine<> GameStart::InitRemoteConfig() {
  Tell("FB remote config");
  static constexpr const char* kForced = "ForceUpdateFBConfig";
  auto& configuration = RemoteConfiguration::Get();
  auto& preferences = Preferences::Get();
  bool isNewBuild = PlayerUserStorage::Get().GetVersionNumber() != BuildNumber::Number;
  bool needsNewest = isNewBuild || preferences.GetInt(kForced) == 1;
  if (needsNewest) preferences.SetInt(kForced, 0);
  auto fetched = co_await configuration.Fetch(needsNewest ? 1 : RemoteConfiguration::kUsualAge);
  if (fetched) co_await configuration.Activate();
  try {
    RemoteConfigValidator::ValidateRemoteConfigData(configuration.Values());
  } catch (const std::exception& failure) {
    Log::Error("[ LevelController ] {}", failure.what());
  }
}

Routine<> GameStart::OpenLevel() {
  Tell("Loading level");
  auto& player = PlayerUserStorage::Get();
  if (!player.IsLicenseAccepted()) player.AcceptLicense();  // no window asks for that yet
  co_await LevelController::Get().LoadLevel(player.GetLevel(), false);
}

Routine<> GameStart::Tick() {
  for (double nextSaveTime = 0;; co_await Seconds(2)) {
    AdManager::Get().TryLoadInterstitial();
    double now = Time::RealNow();  // the player can't turn it back
    if (!Utility::IsSetTimeDiffServer() || nextSaveTime >= now) continue;
    GetSaveTimeCommand::SendRequest(*storagesContainer).Forget();
    nextSaveTime = now + SettingsStorage::Get().GetSaveSendInterval();
  }
}
