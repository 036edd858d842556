#include <random>
#include <string>
#include <vector>

#include <doctest/doctest.h>

#include "engine/base/Run.h"
#include "engine/tasks/Loop.h"
#include "engine/tasks/Routine.h"
#include "engine/tasks/Task.h"

namespace {

// Routines and tasks that wait for each other, and at any moment start, stop and complete one another.
class Disorder {
 public:
  int alive = 0;

  explicit Disorder(unsigned seed) : random(seed) {
    for (auto& owner : owners) owner = std::make_unique<Routines>();
  }

  void Stir() {
    if (depth > 6) return;
    ++depth;
    switch (random() % 9) {
      case 0:
        OneOf(handles).Stop();
        break;
      case 1:
        OneOf(owners)->StopAll();
        break;
      case 2:
        std::exchange(OneOf(owners), std::make_unique<Routines>()).reset();
        break;
      case 3:
      case 4:
        OneOf(handles) = OneOf(owners)->Start(Live());
        break;
      case 5:
        OneOf(tasks) = Work();
        break;
      case 6:
        std::exchange(OneOf(sources), {}).TrySetResult(1);
        break;
      case 7:
        std::exchange(OneOf(sources), {}).TrySetCancelled();
        break;
      case 8:
        std::exchange(OneOf(tokens), {}).Cancel();
        break;
    }
    --depth;
  }
  void StopAll() {
    for (auto& owner : owners) owner.reset();
  }

 private:
  struct Alive {
    Disorder& all;
    std::string memory = "that a sanitizer watches over";
    explicit Alive(Disorder& all) : all(all) { ++all.alive; }
    ~Alive() { all.alive -= int(memory.size() == 29); }
  };

  template <class L>
  typename L::value_type& OneOf(L& list) {
    return list[random() % list.size()];
  }

  Routine<int> Step() {
    Alive alive(*this);
    if (random() % 2) co_await NextFrame();
    Stir();
    if (random() % 8 == 0) throw OperationCancelled();
    co_return random() % 3 ? co_await Step() : 1;
  }
  Routine<> Live() {
    for (int i = 0; i < 5; ++i) {
      Alive alive(*this);
      Stir();
      auto handle = OneOf(handles);
      auto task = OneOf(tasks);
      if (random() % 2) co_await handle;
      if (random() % 2) co_await task.Over();
      if (random() % 2) co_await Seconds(0.05, OneOf(tokens).Token());
      (void)co_await Step();
    }
  }
  Task<int> Work() {
    Alive alive(*this);
    Stir();
    auto source = OneOf(sources);
    if (random() % 2) co_await EndOfFrame();
    if (random() % 2) (void)co_await source.GetTask();
    co_return co_await Step();
  }

  std::minstd_rand random;
  int depth = 0;
  std::array<std::unique_ptr<Routines>, 12> owners;
  std::array<RoutineHandle, 30> handles;
  std::array<TaskSource<int>, 12> sources;
  std::array<CancellationSource, 12> tokens;
  std::vector<Task<int>> tasks = std::vector(8, CompletedTask(1));
};

}  // namespace

TEST_CASE("whatever stops, ends or awaits whom, everything is released once") {
  for (unsigned seed = 1; seed <= 20; ++seed) {
    CAPTURE(seed);
    Disorder disorder(seed);
    {
      Run run;
      for (int frame = 0; frame < 300; ++frame) {
        for (int i = 0; i < 4; ++i) disorder.Stir();
        Loop::Frame(0.02);
      }
      disorder.StopAll();
    }
    CHECK(disorder.alive == 0);
  }
}
