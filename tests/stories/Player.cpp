#include "stories/Player.h"

#include <cstdlib>

#include <doctest/doctest.h>

#include "engine/base/Text.h"
#include "engine/device/DeviceInfo.h"
#include "engine/input/Finger.h"
#include "engine/tasks/Application.h"
#include "engine/tasks/Loop.h"
#include "engine/ui/FindElements.h"
#include "engine/ui/ScreenRoot.h"
#include "engine/ui/Tap.h"
#include "engine/ui/Text.h"
#include "game/base/ServerTime.h"
#include "main/GameScreen.h"
#include "tutorial/TutorialController.h"
#include "ui/loader/LoaderWindow.h"

Player::Player(double deviceUtc, Knows knows) : deviceUtc(deviceUtc) {
  backend.Behave("ping", {.answer = R"({"diffTime": 0})"});  // else stories would be played today
  Start();
  WaitForStart();
  if (knows == Knows::Everything) TutorialController::Get()->SkipTutorial({});
}
Player::~Player() = default;

void Player::Start() {
  Log::Listen([this](const LogEntry& entry) {
    bool isFine = entry.level < LogEntry::Error || toleratesErrors;
    CHECK_MESSAGE(isFine, "logged: ", entry.text, "\n", entry.trace);
  });
  Time::DriveByHand(deviceUtc);
  backend.SetTime(int32_t(deviceUtc));
  Loop::On(Step::EndOfFrame, [this] { backend.SetTime(int32_t(Time::SteadyUtc())); });
  DeviceInfo::Get().language = "en";
  game.emplace();
  overlayWatch.Begin();
}

void Player::WaitForStart() {
  // A first start also asks about advertising, over the game. Then it waits for the backend once more.
  auto IsPlayable = [this] {
    return game->TapToStart() && Application::Get().HasFocus() && !LoaderWindow::Get() &&
           Utility::IsSetTimeDiffServer();
  };
  REQUIRE(WaitFor(IsPlayable, 1 / 30.));
  Wait(0.2);
}

void Player::Kill() {
  deviceUtc = Time::DeviceUtc();
  game.reset();
  screen.reset();
  home.Restart();
}

void Player::KillAndRestart(double secondsLater) {
  Kill();
  deviceUtc += secondsLater;
  Start();
  WaitForStart();
}

void Player::Wait(double seconds, double frame) {
  for (double left = seconds; left > 1e-6; left -= frame) Loop::Frame(std::min(frame, left));
}

Element* Player::Find(std::string_view name, size_t number) {
  std::vector<Element*> found{&ScreenRoot::Get()};
  for (auto& id : Split(name, '.')) {
    std::vector<Element*> inside;
    for (auto* element : found) {
      for (auto* below : FindElements(*element, id)) inside.push_back(below);
    }
    found = std::move(inside);
  }
  std::erase_if(found, [](auto* element) { return !element->IsActiveInTree(); });
  return number < found.size() ? found[number] : nullptr;
}

bool Player::WaitToSee(std::string_view name) {
  if (!WaitFor([&] { return Sees(name); }, 1 / 30.)) return false;
  Wait(0.5);
  return true;
}

std::string Player::Reads(std::string_view name) {
  auto* element = Find(name);
  auto* text = element ? element->FindBelow<Text>() : nullptr;
  return text ? text->GetText() : "";
}

bool Player::Tap(std::string_view name, size_t number) {
  auto* element = Find(name, number);
  if (!element || !::Tap(*element)) return false;
  Wait(0.1);
  return true;
}

void Player::Drag(Vector2 from, Vector2 to, double seconds) {
  auto drag = Finger().Drag(from, to, seconds);
  while (!drag.IsOver()) Loop::Frame(1 / 60.);
}

void Player::Look(const std::string& picture) {
  const char* folder = std::getenv("PICTURES");
  if (!folder) return;
  if (!device) device = GraphicsDevice::Open({.offscreen = true});
  if (!device) return;
  if (!screen) screen = std::make_unique<GameScreen>(*device);
  screen->Fit();
  Loop::Frame(0.001);
  screen->SaveNextFrame(std::string(folder) + "/" + picture + ".png");
  screen->Draw();
}
