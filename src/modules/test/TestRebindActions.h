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

  static void Add(Action action) { List().push_back(std::move(action)); }
  static std::vector<Action>& List() { return Run::Get<TestRebindActions>().actions; }

  std::vector<Action> actions;
};
