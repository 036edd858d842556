#include "boot/Boot.h"

#include "advertising/AdManager.h"
#include "app/ApplicationController.h"
#include "app/InternetController.h"
#include "app/LogCatcher.h"
#include "app/Ticker.h"
#include "app/Upkeep.h"
#include "boot/RemoteConfig.h"
#include "comics/StoryComics.h"
#include "days/MarathonWindow.h"
#include "engine/base/Log.h"
#include "engine/device/DeviceScreen.h"
#include "engine/tasks/Loop.h"
#include "game/GameTables.h"
#include "game/PlayerRecords.h"
#include "game/base/BuildNumber.h"
#include "game/base/ServerTime.h"
#include "game/base/SettingsStorage.h"
#include "game/base/StartsWith.h"
#include "game/days/NewDayStateHelper.h"
#include "game/level/LevelHelper.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/player/StatHelper.h"
#include "game/player/Tutorial.h"
#include "game/player/UserServerId.h"
#include "game/rewards/SOStorages.h"
#include "game/texts/Localization.h"
#include "game/texts/LocalizationStorage.h"
#include "hud/HUD.h"
#include "level/LevelController.h"
#include "level/Manager.h"
#include "server/GetSaveCommand.h"
#include "server/LastSaveTime.h"
#include "server/SavesData.h"
#include "server/SocialController.h"
#include "services/Services.h"
#include "shop/IAPController.h"
#include "shop/IAPXsollaController.h"
#include "shop/ShopController.h"
#include "shop/SubscriptionController.h"
#include "sound/SoundsManager.h"
#include "storage/DBHelper.h"
#include "ui/LocaliztionLabel.h"
#include "ui/loader/FakeLoader.h"
#include "ui/loader/LoaderWindow.h"
#include "ui/messages/LicenseWindow.h"

using enum ELoaderAppearanceReason;
using enum WindowPriority;

static void Tell(std::string_view step) { Log::Info("[ LevelController ] {}", step); }

void Boot::Construct(DataManagement::IStoragesStartup& startup, DataManagement::IStoragesContainer& container,
                     ILeaderboardsModuleTools& leaderboardsTools, IApplicationStateTools& stateTools,
                     IGameRemoteContentTools& contentTools, IIOSSupportModuleTools& supportTools) {
  storagesStartup = &startup;
  storagesContainer = &container;
  leaderboardsModuleTools = &leaderboardsTools;
  applicationStateTools = &stateTools;
  gameRemoteContentTools = &contentTools;
  iOSSupportModuleTools = &supportTools;
}

void Boot::OnCreate() {
  StartsWith::Begin(StartPhase::Game);
  DeviceScreen::Get().KeepAwake(true);
  Owner().Add<ApplicationController>();
  Owner().Add<InternetController>();
  Owner().Add<Ticker>();
  leaderboardsModuleTools->Initialize().Forget();
}

Routine<> Boot::Start() {
  LogCatcher::Create();
  co_await ShowLoader();
  StartServices();
  co_await InitTables();
  co_await WaitForRoom();
  co_await GetSave();
  co_await InitRecords();
  co_await InitPurchases();
  Tell("Level and player helpers initing");
  LevelController::ReplaceMissingLevel();
  LevelController::ForgetPassedLevels();
  LevelHelper::Get().Init();
  PlayerHelper::Get().Init();
  co_await WaitForServerTime();
  co_await OpenLevel();
  co_await AskForLicense();
  InitFeatures();
  co_await BeginToPlay();
}

// Outside services fail or don't answer at times. The game starts without them then.
static Routine<> NotForLong(std::string_view what, Task<> step) {
  constexpr double kPatience = 5;  // seconds
  co_await UntilOver(step, kPatience);
  if (!step.IsOver()) co_return Log::Warning("[ LevelController ] No answer yet: {}", what);
  try {
    step.Result();
  } catch (const std::exception& failure) {
    Log::Warning("[ LevelController ] {}: {}", what, failure.what());
  }
}

// A simpler picture comes first, because the loader and the HUD take their time. It already speaks the
// player's language, for which the table of texts is read before all others.
Routine<> Boot::ShowLoader() {
  LocalizationStorage::Get().InitItems();
  Utility::LoadSavedLanguageSetting();
  LocaliztionLabel::SwitchLang();
  Tell("FakeLoader showing");
  FakeLoader::Show();
  co_await NextFrame();
  Tell("Game remote content tools initing");
  co_await NotForLong("the content's host", gameRemoteContentTools->Init());
  Tell("SosStorages initing");
  co_await SOStorages::Init();
  Tell("Language loading");  // long done, but logs keep the order of their steps
  Tell("Creating Hud");
  co_await HUD::CreateHudAsync();
  Tell("Loader showing");
  LoaderWindow::Show(LoadLevel, FromClick);
  Tell("FakeLoaderHiding");
  if (auto* fakeLoader = FakeLoader::Get()) fakeLoader->Hide();
  HUD::Get()->CanvasGroupAlpha(1);
  co_await NextFrame();
}

static Task<> StartAnalytics() {
  CrashReports::Get().Start();
  CrashReports::Get().SetUserId(UserServerId());
  auto started = co_await Analytics::Get().Start();
  if (!started) co_return Log::Error("Could not resolve all Firebase dependencies: {}", started.error());
  StatHelper::SendSimpleEvent("FirebaseInitted");
}

// None of them is waited for.
void Boot::StartServices() {
  std::string player = UserServerId();
  Tell("Consent request");
  if (!player.empty()) Advertising::Get().SetUserId(player);
  AdManager::Get().Start().Forget();
  Tell("Initing appsflyer");
  if (!player.empty()) Attribution::Get().SetUserId(player);
  Attribution::Get().ObservePurchases();
  Tell("Initing firebase");
  if (!player.empty()) Analytics::Get().SetUserId(player);
  StartAnalytics().Forget();
  Tell("Initing Amplitude");  // the same analytics
  Tell("Starting appsflyer");
  Attribution::Get().Start();
  Log::Info("Started: True");
  StatHelper::SendLoginEvent(false);
}

Routine<> Boot::InitTables() {
  Tell("initing deploy storages");
  InitDeployStorages();
  co_await storagesStartup->InitReadStorages();
  Tell("Silence downloading");
  gameRemoteContentTools->CheckSilenceContent().Forget();
}

// Where nothing can be written, nothing that is played would last.
Routine<> Boot::WaitForRoom() {
  for (; !DBHelper::CanWrite() || !storagesStartup->CanWrite(); co_await NextFrame()) {
    co_await TellThatNothingIsStored();
  }
}

Routine<> Boot::GetSave() {
  Tell("Social controller starting");
  co_await SocialController::Get().Start(SocialController::StartGame);
  Tell("Get save command");
  Routines meanwhile;
  meanwhile.Start(ApplicationController::TellIfSlow());
  co_await GetSaveCommand::SendRequest(*storagesStartup);
  gotSaveAt = Utility::GetClientUnixTime();
  StatHelper::SendSimpleEvent("save_received");
  LoaderWindow::SetConnectingActive(false);
}

Routine<> Boot::InitRecords() {
  Tell("Init user storage");
  InitUserStorages();
  co_await storagesStartup->InitReadWriteStorages();
  PlayerUserStorage::Get().GetData();  // makes a new player's record
  co_await NextFrame();
  SoundsManager::Get().SetUpSoundTheme();
  Tell("FB remote config");
  co_await NotForLong("the remote configuration", RemoteConfig::FetchDataAsync());
  RemoteConfig::Apply();
  StartsWith::Begin(StartPhase::Records);
  StatHelper::SendSimpleEvent("storages_inited");
}

static Task<> StartOnlineServices() {
  auto started = co_await Leaderboards::Get().Start("production");
  if (!started) throw std::runtime_error(started.error());
}

Routine<> Boot::InitPurchases() {
  if (auto& webShop = IAPXsollaController::Get(); webShop.NeedUsexsolla()) {
    Tell("xsolla  initing");
    co_await NotForLong("the web payment", webShop.Init());
    webShop.CheckProblemTransactions().Forget();
  } else {
    webShop.RestartWebPayment();
  }
  Tell("Initing online game services");
  co_await NotForLong("the online game services", StartOnlineServices());
  Tell("Initing iap controller");
  ShopController::Get();  // grants what is delivered from now on
  IAPController::Get().Init();
  PlayerUserStorage::Get().InitSkipAdType();
  Tell("Initing subscription controller");
  SubscriptionController::Get().Init().Forget();
}

Routine<> Boot::WaitForServerTime() {
  Tell("Launch server communication");
  co_await Owner().Find<ApplicationController>()->LaunchServerCommunication();
  co_await Until(Utility::IsSetTimeDiffServer);
  NewDayStateHelper::TrySendDailyEntryStat();
  // Else the save that was taken would come back over what is played now, if none leaves in this run. What
  // other devices have saved since then is newer.
  if (co_await SavesData::Collect(*storagesContainer))
    SetLastSaveTime(Utility::GetUnixTime() - (Utility::GetClientUnixTime() - gotSaveAt));
}

Routine<> Boot::OpenLevel() {
  Tell("Tutorial, moneybox, shop offer controllers initing");
  StartsWith::Begin(StartPhase::Level);
  Tell("Loading level");
  co_await LevelController::Get().LoadLevel(PlayerUserStorage::Get().GetLevel(), false);
  PlayerUserStorage::Get().ReplaceChestsIfNeeded();
  StatHelper::SendSimpleEvent("level_loaded");
  Tell("Loading level");
  co_await iOSSupportModuleTools->ProcessShowAppTrackingWindow();
  Tell("ApplicationController initialize");
  Owner().Find<ApplicationController>()->Init();
}

// Guests come when a new player has accepted the terms and seen how the story begins.
Routine<> Boot::AskForLicense() {
  Tell("Licanse window logic");
  if (PlayerUserStorage::Get().IsLicenseAccepted()) co_return;
  StatHelper::SendSimpleEvent("license_window_showed");
  co_await LicenseWindow::ShowAsync(FromClick);
  Manager::Get()->CanSpawnCustomers = false;
  co_await Until([] { return PlayerUserStorage::Get().IsLicenseAccepted(); });
  StatHelper::SendSimpleEvent("license_accepted");
  Tell("Start comics window");
  StartComicsWindow::Show(First).Forget();
}

// Whoever comes back with a newer version of the game gets a present. Another device may still have an older
// one and take turns with it.
static void WelcomeNewBuild() {
  auto& player = PlayerUserStorage::Get();
  if (player.GetVersionNumber() >= BuildNumber::Number) return;
  int count = SettingsStorage::Get().GetUpdateHardCount();
  DBHelper::AllOrNothing([&] {
    player.SetVersionNumber(BuildNumber::Number);
    PlayerHelper::Get().AddMoney(CurrencyType::Hard, count, "levelPrize");
  });
  StatHelper::SendGetHardStat("update", count);
}

void Boot::InitFeatures() {
  Tell("ad boost, token helper, transportHelper initialize");
  Tell("internet controller launching");
  InternetController::Get()->Launch();
  StatHelper::SendSimpleEvent("time_received");
  WelcomeNewBuild();
  Tell("Many Controllers initing");
  StartsWith::Begin(StartPhase::Play);
  StatHelper::SendSimpleEvent("loading_completed");
}

Routine<> Boot::BeginToPlay() {
  co_await Seconds(1);
  auto& player = PlayerUserStorage::Get().GetData();
  if (player.levelStartTime < 1) player.SetLevelStartTime();
  MarathonWindow::TryOpenIfRewardAvailable();
  Tutorial::Get().StartTutorial();
  co_await applicationStateTools->SendGameStarted(Loop::ExitToken());
  Tell("Loader window hiding");
  LoaderWindow::Release(LoadLevel);
  StatHelper::SendLoginEvent(true);
  RemoteConfig::Prove().Forget();
  isOver = true;
  StartRoutine(Upkeep(*storagesContainer));
}
