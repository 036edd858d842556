#include <doctest/doctest.h>

#include "TestHome.h"
#include "app/StartupInstaller.h"
#include "engine/objects/Scene.h"
#include "modules/application_state/IApplicationStateTools.h"
#include "modules/example/IExampleModuleTools.h"
#include "modules/test/TestRebindActions.h"

namespace {

struct Silence : IApplicationStateTools {
  Task<> SendGameStarted(CancellationToken) override { return CompletedTask(); }
  void SendGameQuit() override {}
  Task<> WaitGameStarted(CancellationToken) override { return CompletedTask(); }
};

}  // namespace

TEST_CASE("every module is installed, and a test can replace what it binds") {
  TestHome home;
  auto& container = Scene::Get().Services();
  int actions = 0;
  TestRebindActions::Add([&](Container& given) {
    ++actions;
    CHECK(given.Has<IApplicationStateTools>());
    given.Rebind<IApplicationStateTools, Silence>();
  });
  StartupInstaller::InstallBindings(container);
  CHECK(actions == 1);
  CHECK(TestRebindActions::RebindActionsList().size() == 1);
  TestRebindActions::Clear();
  CHECK_FALSE(TestRebindActions::HasAnyAction());
  CHECK(dynamic_cast<Silence*>(&IApplicationStateTools::Get()));
  CHECK(home.log == "");

  IExampleModuleTools::Get().Process();
  CHECK(home.Logged(">>> ProcessTool1: "));
}
