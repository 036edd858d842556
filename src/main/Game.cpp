#include "main/Game.h"

#include <filesystem>

#include <sys/stat.h>

#include "app/StartupInstaller.h"
#include "boot/Boot.h"
#include "comics/StoryComics.h"
#include "engine/content/Content.h"
#include "engine/device/DeviceFolders.h"
#include "engine/device/DeviceInfo.h"
#include "engine/device/Network.h"
#include "engine/net/HttpClient.h"
#include "engine/objects/Scene.h"
#include "engine/render/ModelLibrary.h"
#include "engine/ui/FindElements.h"
#include "engine/ui/ScreenRoot.h"
#include "engine/ui/Tap.h"
#include "engine/ui/Templates.h"
#include "game/base/BuildNumber.h"
#include "services/Settings.h"

Game::Game() {
  umask(S_IRWXG | S_IRWXO);  // what the game writes is for the player alone
  auto& settings = Settings::Get();
  auto& folders = DeviceFolders::Get();
  std::error_code failure;  // the start tells of it
  std::filesystem::create_directories(settings.home, failure);
  folders.SetHome(settings.home);
  folders.content = settings.content;
  DeviceInfo::Get().version = "1.0." + std::to_string(BuildNumber::Number);
  if (IsOnThisMachine(settings.backend)) Network::Get().assumed = true;

  StartupInstaller::InstallBindings(Scene::Get().Services());
  ModelLibrary::Get().LoadAll(Content::Get());
  Templates::Get().Create("OutsidePage", ScreenRoot::Get());
  boot = &Scene::Get().Root().AddChild("Boot").Add<Boot>();
}

bool Game::IsStarted() const { return boot->IsOver(); }

bool Game::TapToStart() {
  for (auto* id : {"accept", "continueGo"}) {
    for (auto* element : FindElements(ScreenRoot::Get(), id)) Tap(*element);
  }
  return IsStarted() && !StartComicsWindow::IsOpenOrLoading();
}
