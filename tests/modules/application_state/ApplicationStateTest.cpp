#include <stdexcept>
#include <string>

#include <doctest/doctest.h>

#include "engine/base/Run.h"
#include "modules/application_state/ApplicationStateTools.h"

namespace {

std::string story;

struct Cook : IApplicationStateHandler {
  explicit Cook(std::string name) : name(std::move(name)) {}
  Task<> GameStarted(CancellationToken) override {
    story += name + " begins, ";
    co_await fire.GetTask();
    story += name + " is ready, ";
  }
  void GameQuit() override { story += name + " leaves, "; }

  std::string name;
  TaskSource<> fire;
};

struct Kitchen {
  Kitchen() {
    story.clear();
    container.BindInstance<Cook, IApplicationStateHandler>(anna);
    container.BindInstance<Cook, IApplicationStateHandler>(ben);
    container.Bind<ApplicationStateController>();
    container.BindOnlyInterfaces<ApplicationStateTools, IApplicationStateTools>();
  }
  Task<> Guest(std::string name, CancellationToken token = {}) {
    try {
      co_await tools().WaitGameStarted(token);
      story += name + " enters, ";
      if (name == "Carl") Guest("somebody late").Forget();
    } catch (const OperationCancelled&) {
      story += name + " went home, ";
    }
  }
  IApplicationStateTools& tools() { return container.Get<IApplicationStateTools>(); }

  Run run;
  Cook anna{"Anna"}, ben{"Ben"};
  Container container;
};

}  // namespace

TEST_CASE("the game starts when one handler after the other is ready") {
  Kitchen kitchen;
  CancellationSource impatience;
  kitchen.Guest("Carl").Forget();
  kitchen.Guest("Dora", impatience.Token()).Forget();
  kitchen.Guest("Emma").Forget();
  auto start = kitchen.tools().SendGameStarted({});
  CHECK(story == "Anna begins, ");
  impatience.Cancel();
  kitchen.anna.fire.TrySetResult();
  kitchen.ben.fire.TrySetResult();
  CHECK(start.IsDone());
  CHECK(story ==
        "Anna begins, Dora went home, Anna is ready, Ben begins, Ben is ready, Carl enters, Emma enters, ");

  kitchen.tools().SendGameQuit();
  CHECK(story.ends_with("Emma enters, Anna leaves, Ben leaves, "));
}

TEST_CASE("a handler that fails ends the start") {
  Kitchen kitchen;
  kitchen.Guest("Carl").Forget();
  auto start = kitchen.tools().SendGameStarted({});
  kitchen.anna.fire.TrySetFailure(std::make_exception_ptr(std::runtime_error("no gas")));
  CHECK_THROWS_WITH(start.Result(), "no gas");
  CHECK(story == "Anna begins, ");
}
