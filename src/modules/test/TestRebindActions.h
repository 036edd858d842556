// Lets a test put services of its own in the place of the game's, before anything is created:
//
//   TestRebindActions::Add([](Container& container) { container.Rebind<IOven, ColdOven>(); });
#pragma once
#include <functional>
#include <utility>
#include <vector>

#include "engine/base/Run.h"
#include "engine/container/Container.h"

struct TestRebindActions {
  using Action = std::function<void(Container&)>;

  static void Add(Action action) { Get().actions.push_back(std::move(action)); }
  static void Clear() { Get().actions.clear(); }
  static bool HasAnyAction() { return !Get().actions.empty(); }
  static const std::vector<Action>& RebindActionsList() { return Get().actions; }

 private:
  static TestRebindActions& Get() { return Run::Get<TestRebindActions>(); }
  std::vector<Action> actions;
};
