#include <csignal>

#include <doctest/doctest.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/base/Files.h"
#include "engine/input/BackKey.h"
#include "engine/input/Finger.h"
#include "engine/ui/ScreenRoot.h"
#include "engine/ui/TextField.h"
#include "game/player/UserServerId.h"
#include "settings/SupportForm.h"
#include "settings/SupportWindow.h"
#include "stories/Player.h"

namespace {

void Write(Player& player, const char* field, const char* text) {
  player.Find(field)->Find<TextField>()->SetText(text);
}

void OpenForm(Player& player) {
  SupportWindow::Show(WindowPriority::FromClick).Forget();
  REQUIRE(player.WaitToSee("symbolsCountText"));
}

}  // namespace

TEST_CASE("a letter needs a word, and an address to answer to") {
  const std::string long300(300, 'a');
  for (auto [text, isAccepted] : std::map<std::string, bool>{{"ab", true},
                                                             {"a b", false},
                                                             {"12 34, 5!", false},
                                                             {"где?", true},
                                                             {"助けて", true},
                                                             {"«—»…", false},
                                                             {"", false},
                                                             {long300, true},
                                                             {long300 + "a", false}}) {
    CAPTURE(text);
    CHECK(SupportForm::IsDescription(text) == isAccepted);
  }
  for (auto [address, isAccepted] : std::map<std::string, bool>{{"ann.lee+games@mail.example.com", true},
                                                                {"почта@пример.рф", true},
                                                                {"ann@example.c", false},
                                                                {"ann@example", false},
                                                                {"ann@home@example.com", false},
                                                                {"@example.com", false},
                                                                {"ann@.com", false},
                                                                {"ann lee@example.com", false},
                                                                {"", false}}) {
    CAPTURE(address);
    CHECK(SupportForm::IsMail(address) == isAccepted);
  }
}

TEST_CASE("a letter to the support isn't lost by a tap or a bad connection") {
  Player player;
  OpenForm(player);
  REQUIRE(player.Tap("sendButton"));
  REQUIRE(player.WaitToSee("infoText"));
  CHECK(player.Reads("infoText").starts_with("Please check"));
  REQUIRE(player.Tap("closeButton", 1));
  player.Wait(0.5);

  Write(player, "mail.inputText", "ann@example.com");
  Write(player, "description.inputText", "My cook has gone fishing");
  CHECK(player.Reads("symbolsCountText") == "24/300");
  Finger().Tap(ScreenRoot::Get().Pixels() * Vector2{.5f, .97f});  // beside the form
  BackKey::Get().Press();
  player.Wait(1);
  REQUIRE(player.Tap("closeButton"));
  REQUIRE(player.WaitToSee("yesButton"));
  REQUIRE(player.Tap("closeButton", 1));
  player.Wait(0.5);

  player.backend.Behave("send_logs", {.delaySeconds = 2, .httpStatus = 500, .times = 1});
  player.toleratesErrors = true;
  REQUIRE(player.Tap("sendButton"));
  CHECK(player.Sees("spinner"));
  player.Look("story-support-sending");
  REQUIRE(player.WaitToSee("infoText"));
  CHECK(player.Reads("infoText").starts_with("That did not work"));
  CHECK_FALSE(player.Sees("spinner"));
  REQUIRE(player.Tap("closeButton", 1));
  player.Wait(0.5);

  player.backend.Behave("send_logs", {.delaySeconds = 2, .times = 1});
  REQUIRE(player.Tap("sendButton"));
  REQUIRE(player.Tap("closeButton"));
  REQUIRE(WaitFor([&] { return !player.Sees("sendButton"); }, 1 / 30.));
  CHECK(player.Tap("yesButton"));  // too late: it is sent
  const auto letter = player.backend.Received("send_logs").back()["Payload"]["body"].get<std::string>();
  CHECK(letter.starts_with("email: ann@example.com\ntext: My cook has gone fishing\n"));
}

TEST_CASE("a crash report tells whose game it was, from the first start on") {
  Player player;
  for (int start = 0; start < 2; ++start) {
    if (fork() == 0) std::raise(SIGBUS);
    wait(nullptr);
    REQUIRE_FALSE(UserServerId().empty());
    auto report = ReadFile(player.home.folder / "services/crash.txt").value_or("");
    CHECK(report.starts_with("signal 07\nuser " + UserServerId() + "\n"));
    player.KillAndRestart();
  }
}
