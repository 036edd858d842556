#include "main/Game.h"

#include <filesystem>

#include "app/LogCatcher.h"
#include "app/StartupInstaller.h"
#include "engine/content/Content.h"
#include "engine/device/DeviceFolders.h"
#include "engine/objects/Scene.h"
#include "engine/ui/ScreenRoot.h"
#include "engine/ui/Templates.h"
#include "level/LevelScene.h"
#include "main/FirstGuests.h"
#include "main/FirstWindows.h"
#include "services/Settings.h"

Game::Game() {
  auto& folders = Run::Get<DeviceFolders>();
  std::filesystem::create_directories(Run::Get<Settings>().home);
  folders.SetHome(Run::Get<Settings>().home);
  folders.content = Run::Get<Settings>().content;
  LogCatcher::Create();
  StartupInstaller::InstallBindings(Scene::Get().Services());
  ModelLibrary::Get().LoadAll(Run::Get<Content>());
  OpenLevel("Levels/pier-cafe.prefab");
  if (auto* hud = Templates::Get().Create("HUD", ScreenRoot::Get())) hud->Add<FirstWindows>().Connect(*hud);
  Templates::Get().Create("OutsidePage", ScreenRoot::Get());
  isLevelShown = true;
}

void Game::OpenLevel(const std::string& address) {
  auto plan = Run::Get<Content>().Load<LevelPlan>(address);
  if (!plan) return;
  auto& level = Scene::Get().Root().AddChild(address);
  auto& scene = level.Add<LevelScene>();
  scene.Show(plan);
  level.Add<FirstGuests>().Begin(scene);
}
