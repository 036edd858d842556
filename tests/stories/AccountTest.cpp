#include <doctest/doctest.h>

#include "engine/device/SystemQuestions.h"
#include "engine/tasks/Application.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/player/UserServerId.h"
#include "modules/ios_support/IIOSSupportModuleTools.h"
#include "server/GetSaveCommand.h"
#include "server/LastSaveTime.h"
#include "services/local/OutsideWorld.h"
#include "shop/ShopController.h"
#include "stories/Player.h"
#include "tutorial/TutorialController.h"
#include "ui/WindowController.h"
#include "ui/loader/LoaderWindow.h"

namespace {

int Gems() { return int(PlayerHelper::Get().MyHardProperty().Get().count); }

// The same player on another phone.
void TakeNewPhone(Player& player) {
  player.Kill();
  for (auto& file : std::filesystem::directory_iterator(player.home.folder))
    std::filesystem::remove_all(file);
  player.Start();
  player.WaitForStart();
}

void OpenSettings(Player& player) {
  REQUIRE(player.Tap("settingsButton"));
  REQUIRE(player.WaitToSee("uidText"));
}

void OpenFromSettings(Player& player, const char* button, const char* seen) {
  REQUIRE(player.Tap(button));
  REQUIRE(player.WaitToSee(seen));
}

void Connect(Player& player) {
  OpenSettings(player);
  OpenFromSettings(player, "androidFirstTimeSyncButton", "connectButton");
  REQUIRE(player.Tap("connectButton"));
  player.Wait(3);
}

}  // namespace

TEST_CASE("signing in saves the game online and brings gems; a refusal can be thought over") {
  Player player;
  SystemQuestions::Get().playerAgrees = false;
  Connect(player);
  CHECK(Gems() == 0);
  REQUIRE(player.Sees("connectButton"));

  SystemQuestions::Get().playerAgrees = true;
  REQUIRE(player.Tap("connectButton"));
  REQUIRE(WaitFor([&] { return Gems() == 5; }, 1 / 30.));
  player.Wait(1);
  CHECK_FALSE(player.Sees("connectButton"));
  CHECK_FALSE(player.Sees("androidFirstTimeSyncButton"));
  CHECK(player.Reads("androidBtnTxt") == "Saved online");
  player.Look("story-account-signed-in");

  REQUIRE(player.Tap("androidSyncButton"));
  CHECK(player.Reads("androidBtnTxt") == "Save online");
  REQUIRE(player.Tap("androidSyncButton"));
  REQUIRE(WaitFor([&] { return player.Reads("androidBtnTxt") == "Saved online"; }, 1 / 30.));
  CHECK(Gems() == 5);
}

TEST_CASE("the gems for signing in come though the game is killed while the backend is slow") {
  Player player;
  player.backend.Behave("authenticate", {.httpStatus = 500});
  Connect(player);
  CHECK(Gems() == 0);
  player.Kill();
  player.backend.Behave("authenticate", {});
  player.Start();
  player.WaitForStart();
  REQUIRE(WaitFor([] { return Gems() == 5; }, 1 / 30.));
  player.KillAndRestart();
  player.Wait(3);
  CHECK(Gems() == 5);
}

TEST_CASE("on a new phone the player keeps one of his two games") {
  Player player;
  Connect(player);
  PlayerUserStorage::Get().GetData().level = 5;
  PlayerUserStorage::Get().UpdateMoney(777);
  const size_t saves = player.backend.Received("save").size();
  player.Wait(65);
  REQUIRE(WaitFor([&] { return player.backend.Received("save").size() > saves; }, 0.1));
  const auto oldId = UserServerId();

  TakeNewPhone(player);
  const auto newId = UserServerId();
  CHECK(newId != oldId);
  Connect(player);
  REQUIRE(player.WaitToSee("_serverAccount"));
  player.Look("story-account-choice");
  CHECK(WindowController::Get().CurrentWindowsCount() == 1);  // no X of another seems to close it
  CHECK(player.Reads("_localAccount.levelText") == "Old harbour\nRestaurant 1");
  CHECK(player.Reads("_serverAccount.levelText").ends_with("\nRestaurant 2"));

  SUBCASE("unless he doesn't answer: then he is asked again") {
    player.KillAndRestart();
    REQUIRE(player.WaitToSee("_serverAccount"));
    CHECK(UserServerId() == newId);
  }
  SUBCASE("the one of the old phone") {
    PlayerUserStorage::Get().UpdateMoney(50);
    const size_t before = player.backend.Received("save").size();
    player.backend.Behave("save", {.httpStatus = 500, .times = 1});
    for (auto* command : {"get_save", "ping"}) player.backend.Behave(command, {.httpStatus = 500});
    REQUIRE(player.Tap("_serverAccount.button"));
    player.Wait(30);  // the backend is started anew
    for (auto* command : {"get_save", "ping"}) player.backend.Behave(command, {});
    REQUIRE(WaitFor([] { return Application::Get().IsQuitting(); }, 1 / 30.));
    CHECK(player.backend.Received("save").size() > before + 1);
    auto left = player.backend.Received("save").back()["Payload"];
    CHECK(left["uid"] == newId);
    auto records = Json::parse(left["save"].get<std::string>());
    CHECK(records["playerUserStorage"]["baseUserData"][0]["myCurrency"]["count"] == 50);
    CHECK(UserServerId().empty());
    CHECK(LastSaveTime() == 0);
    player.KillAndRestart();
    CHECK(UserServerId() == oldId);
    CHECK(PlayerUserStorage::Get().GetLevel() == 5);
    CHECK(Gems() == 777);
  }
  SUBCASE("the one of the old phone, though he taps the other while the backend is slow") {
    player.backend.Behave("authenticate", {.httpStatus = 500});
    REQUIRE(player.Tap("_serverAccount.button"));
    CHECK(player.Tap("_localAccount.button"));
    player.Wait(1);
    CHECK(player.Sees("_serverAccount"));
    CHECK_FALSE(Application::Get().IsQuitting());  // or the backend would never hear of his choice
    player.backend.Behave("authenticate", {});
    REQUIRE(WaitFor([] { return Application::Get().IsQuitting(); }, 1 / 30.));
  }
  SUBCASE("the one of the old phone, though no save gets through") {
    player.backend.Behave("save", {.httpStatus = 500});
    REQUIRE(player.Tap("_serverAccount.button"));
    CHECK(player.WaitToSee("connectingGO"));
    player.Look("story-account-waits");
    for (bool isThere : {false, true}) Application::Get().SetFocus(isThere);
    player.Wait(1.5);
    CHECK(LoaderWindow::Get());  // still, though he has looked at another window
    REQUIRE(WaitFor([] { return Application::Get().IsQuitting(); }, 1 / 30.));
  }
  SUBCASE("the one of the new phone") {
    REQUIRE(player.Tap("_localAccount.button"));
    REQUIRE(WaitFor([] { return Gems() == 5; }, 1 / 30.));
    player.Wait(1);
    CHECK_FALSE(player.Sees("_localAccount"));
    player.KillAndRestart();
    CHECK(UserServerId() == newId);
    CHECK(PlayerUserStorage::Get().GetLevel() == 1);
    CHECK_FALSE(player.Sees("_localAccount"));
  }
}

TEST_CASE("a game whose player was deleted on another device goes on online, where the account finds it") {
  Player player;
  Connect(player);
  IIOSSupportModuleTools::Get().WipeAccount().Forget();
  player.Wait(65);
  TakeNewPhone(player);
  Connect(player);
  CHECK(player.Sees("_serverAccount"));
}

// Ann and Bob play on it, each with an account of the game service.
struct SharedTablet {
  Player player;

  SharedTablet() { player.toleratesErrors = true; }  // the store's steps are logged as errors
  ~SharedTablet() { unsetenv("RESTAURANT_ACCOUNT"); }

  void SetAccount(const char* account) {
    setenv("RESTAURANT_ACCOUNT", account, true);  // for the starts to come
    OutsideWorld::Get().account = account;
  }
  void HandOverTo(const char* account) {
    SetAccount(account);
    OpenSettings(player);
    for (int i = 0; i < 2; ++i) REQUIRE(player.Tap("androidSyncButton"));  // first, the one before leaves
    REQUIRE(player.WaitToSee("_serverAccount"));
    REQUIRE(player.Tap("_serverAccount.button"));
    REQUIRE(WaitFor([] { return Application::Get().IsQuitting(); }, 1 / 30.));
    player.KillAndRestart(60);
    player.Wait(10);
  }
  void DeleteAccount() {
    OpenSettings(player);
    OpenFromSettings(player, "deleteAccountButton", "deleteBlock");
    for (auto* next : {"areYouSureBlock", "accountDeletedBlock"}) {
      REQUIRE(player.Tap("deleteButton"));
      REQUIRE(player.WaitToSee(next));
    }
    player.KillAndRestart();
  }
};

TEST_CASE("gems that are paid for while somebody else plays on the tablet wait for whoever ordered them") {
  SharedTablet tablet;
  auto& player = tablet.player;
  tablet.SetAccount("bob");
  Connect(player);
  tablet.SetAccount("ann");
  TakeNewPhone(player);
  TutorialController::Get()->SkipTutorial({});
  Connect(player);
  REQUIRE(player.Tap("closeButton"));
  OutsideWorld::Get().payment = OutsideWorld::Payment::PaysLater;
  ShopController::Get().BuyShopItem(*ShopSlotDataStorage::Get().GetObjectByID(1));
  player.Wait(4);
  SUBCASE("") {}
  SUBCASE("and has deleted her account since") { tablet.DeleteAccount(); }
  CHECK(Gems() == 5);
  tablet.HandOverTo("bob");
  CHECK(Gems() == 5);
  tablet.HandOverTo("ann");
  CHECK(Gems() == 30);
}

TEST_CASE("gems that are paid for when the player has found his own game by his account come to him there") {
  Player player;
  player.toleratesErrors = true;  // the store's steps are logged as errors
  Connect(player);
  TakeNewPhone(player);
  TutorialController::Get()->SkipTutorial({});
  SUBCASE("in the store") {}
  SUBCASE("on the web") {
    GetSaveCommand::Country() = "ru";
    WebShop::Get().RestartWebPayment();
    player.Wait(2);
  }
  OutsideWorld::Get().payment = OutsideWorld::Payment::PaysLater;
  ShopController::Get().BuyShopItem(*ShopSlotDataStorage::Get().GetObjectByID(1));
  player.Wait(4);
  Connect(player);
  REQUIRE(player.WaitToSee("_serverAccount"));
  REQUIRE(player.Tap("_serverAccount.button"));
  REQUIRE(WaitFor([] { return Application::Get().IsQuitting(); }, 1 / 30.));
  player.KillAndRestart(60);
  player.Wait(10);
  CHECK(Gems() == 30);
}

TEST_CASE("an account is deleted after two questions, and only the backend's answer says that it is done") {
  Player player;
  OpenSettings(player);
  OpenFromSettings(player, "deleteAccountButton", "deleteBlock");
  CHECK(player.Tap("cancelButton"));
  player.Wait(0.5);
  CHECK_FALSE(WindowController::Get().AnyWindowIsLoading());

  player.toleratesErrors = true;
  player.backend.Behave("wipe_account", {.httpStatus = 500});
  OpenFromSettings(player, "deleteAccountButton", "deleteBlock");
  CHECK(player.Tap("deleteButton"));
  REQUIRE(WaitFor([&] { return player.Sees("areYouSureBlock"); }, 1 / 30.));
  CHECK_FALSE(player.Sees("deleteBlock"));
  CHECK(player.Tap("deleteButton"));  // the second tap on the one before
  player.Wait(0.5);
  CHECK(player.backend.Received("wipe_account").empty());
  CHECK(player.Tap("deleteButton"));
  REQUIRE(WaitFor([&] { return player.backend.Received("wipe_account").size() > 1; }, 1 / 30.));
  CHECK_FALSE(player.Sees("accountDeletedBlock"));

  player.backend.Behave("wipe_account", {});
  REQUIRE(player.WaitToSee("accountDeletedBlock"));
  player.Look("story-account-deleted");
  CHECK(WindowController::Get().CurrentWindowsCount() == 1);
  CHECK(player.backend.Received("wipe_account")[0]["Payload"]["uid"] == UserServerId());
  const size_t saves = player.backend.Received("save").size();
  player.Wait(65);
  CHECK(player.backend.Received("save").size() == saves);
  CHECK(player.Tap("confirmButton"));
  CHECK(Application::Get().IsQuitting());
}
