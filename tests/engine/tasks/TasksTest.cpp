#include <string>

#include <doctest/doctest.h>

#include "engine/base/Run.h"
#include "engine/tasks/AsyncExtensions.h"
#include "engine/tasks/Background.h"
#include "engine/tasks/Loop.h"
#include "engine/tasks/Routine.h"
#include "engine/tasks/Task.h"

namespace {

struct Note {  // writes when it is released
  std::string& log;
  std::string text;
  ~Note() { log += text; }
};

struct Kitchen {
  std::string* log = nullptr;
  ~Kitchen() { *log += " (kitchen gone)"; }
};

Routine<int> CookFor(double seconds, std::string& log) {
  Note note{log, "(pan back)"};
  co_await Seconds(seconds);
  co_return 5;
}

Task<int> Fetch(TaskSource<int> source) { co_return co_await source.GetTask() + 1; }

}  // namespace

TEST_CASE("a routine runs to its first wait at once and goes on with the frames") {
  Run run;
  Routines routines;
  std::string log;
  auto handle = routines.Start([&]() -> Routine<> {
    log += "begin ";
    if (co_await CookFor(1, log) == 5) log += " cooked";
    co_await NextFrame();
    log += " served";
  });
  CHECK(log == "begin ");
  Loop::Frame(0.5);
  CHECK(log == "begin ");
  Loop::Frame(0.5);
  CHECK(log == "begin (pan back) cooked");
  Loop::Frame(0.1);
  CHECK(log == "begin (pan back) cooked served");
  CHECK_FALSE(handle.IsRunning());
}

TEST_CASE("waits end in the frame that they name, wherever in a frame they begin") {
  for (Step step : {Step::Input, Step::Update, Step::Animation, Step::EndOfFrame}) {
    CAPTURE(int(step));
    Run run;
    Routines routines;
    std::string log;
    auto wait = [&](auto wait, std::string name) -> Routine<> {
      uint64_t began = Time::Frame();
      co_await wait();
      log += name + std::to_string(Time::Frame() - began) + " ";
    };
    Loop::On(step, [&] {
      if (Time::Frame() != 2) return;
      routines.Start(wait([] { return NextFrame(); }, "next"));
      routines.Start(wait([] { return Seconds(0); }, "seconds"));
      if (step != Step::EndOfFrame) routines.Start(wait([] { return EndOfFrame(); }, "end"));
    });
    for (int i = 0; i < 4; ++i) Loop::Frame(0.1);
    CHECK(log == (step == Step::EndOfFrame ? "next1 seconds1 " : "end0 next1 seconds1 "));
  }
}

TEST_CASE("a condition's mistake is thrown where it is awaited") {
  Run run;
  Routines routines;
  bool isCaught = false;
  routines.Start([&]() -> Routine<> {
    auto isReady = [frame = 0]() mutable { return ++frame > 2 ? throw std::runtime_error("no") : false; };
    try {
      co_await Until(isReady);
    } catch (const std::runtime_error&) {
      isCaught = true;
    }
  });
  for (int i = 0; i < 3; ++i) Loop::Frame(0.1);
  CHECK(isCaught);
}

TEST_CASE("a stopped routine releases what it holds, wherever it waits") {
  Run run;
  Routines routines;
  std::string log;
  SUBCASE("by its handle, inside a nested routine") {
    auto handle = routines.Start([&]() -> Routine<> { (void)co_await CookFor(9, log); });
    handle.Stop();
    CHECK(log == "(pan back)");
  }
  SUBCASE("by itself, when its step is over") {
    routines.Start([&]() -> Routine<> {
      Note note{log, "gone"};
      co_await NextFrame();
      routines.StopAll();
      log += "still here, ";
    });
    Loop::Frame(0.1);
    CHECK(log == "still here, gone");
  }
  SUBCASE("while it awaits a task, which goes on") {
    TaskSource<int> source;
    auto task = Fetch(source);
    routines.Start([&]() -> Routine<> {
      Note note{log, "gone"};
      log += std::to_string(co_await task);
    });
    routines.StopAll();
    source.TrySetResult(1);
    CHECK(log == "gone");
    CHECK(task.Result() == 2);
  }
}

TEST_CASE("several routines await one task; a second completion is ignored") {
  Run run;
  Routines routines;
  std::string log;
  TaskSource<int> source;
  auto task = Fetch(source);
  for (std::string name : {"a", "b"}) {
    routines.Start([&log, task, name]() -> Routine<> { log += name + std::to_string(co_await task); });
  }
  CHECK(source.TrySetResult(1));
  CHECK_FALSE(source.TrySetResult(8));
  CHECK(log == "a2b2");
}

TEST_CASE("an unawaited task runs to its end, and ends with the run at the latest") {
  std::string log;
  {
    Run run;
    auto work = [](std::string& log, double seconds, std::string name) -> Task<> {
      Note note{log, name};
      co_await Seconds(seconds);
      log += "done ";
    };
    work(log, 1, "short ").Forget();
    work(log, 100, "long").Forget();
    Run::Get<Kitchen>().log = &log;
    Loop::Frame(1);
    CHECK(log == "done short ");
  }
  CHECK(log == "done short long (kitchen gone)");  // its clean-up may use what was made after it began
}

TEST_CASE("tokens cancel waits and tasks, and link one way") {
  Run run;
  CancellationSource outer;
  CancellationSource inner(outer.Token());
  std::string log;
  auto wait = [&](CancellationToken token) -> Task<> {
    try {
      co_await Seconds(100, token);
    } catch (const OperationCancelled&) {
      log += "cancelled ";
    }
  };
  auto waiting = wait(inner.Token());
  TaskSource<int> never;
  auto impatient = WithCancellation(never.GetTask(), inner.Token());
  outer.Cancel();
  Loop::Frame(0.1);
  CHECK(log == "cancelled ");
  CHECK(waiting.IsDone());
  CHECK_THROWS_AS(impatient.Result(), OperationCancelled);
  CHECK_FALSE(never.IsOver());
  CHECK(CancellationSource(outer.Token()).Token().IsCancelled());
}

TEST_CASE("a source ends with a token's cancellation, if it hasn't ended before") {
  Run run;
  CancellationSource given;
  auto linked = AsyncExtensions::CreateLinkedSource(given);
  TaskSource<int> quick, late, patient;
  auto quickTask = AsyncExtensions::WithCancellation(quick, linked.Token()).GetTask();
  auto lateTask = AsyncExtensions::WithCancellation(late, linked.Token()).GetTask();
  auto patientTask = AsyncExtensions::WithCancellation(patient, {}).GetTask();
  auto delay = [](CancellationToken token) -> Task<> { co_await AsyncExtensions::DelaySeconds(1, token); };
  auto brief = delay(linked.Token());
  Loop::Frame(1);
  auto lengthy = delay(linked.Token());
  quick.TrySetResult(3);
  given.Cancel();
  CHECK_FALSE(late.TrySetResult(4));
  Loop::Frame(0.1);
  CHECK(brief.IsDone());
  CHECK_THROWS_AS(lengthy.Result(), OperationCancelled);
  CHECK(quickTask.Result() == 3);
  CHECK_THROWS_AS(lateTask.Result(), OperationCancelled);
  CHECK_FALSE(patientTask.IsOver());
  CHECK(AsyncExtensions::CreateLinkedSource(given.Token()).Token().IsCancelled());
}

TEST_CASE("waiting for all and for any") {
  Run run;
  TaskSource<int> first, second;
  auto any = WhenAny(std::vector{first.GetTask(), second.GetTask()});
  auto all = WhenAll(first.GetTask(), second.GetTask());
  second.TrySetResult(2);
  CHECK(any.Result() == 1);
  CHECK_FALSE(all.IsOver());
  first.TrySetFailure(std::make_exception_ptr(std::runtime_error("burnt")));
  CHECK_THROWS_WITH(all.Result(), "burnt");
  auto both = WhenAll(first.GetTask(), TaskSource<>().GetTask());
  CHECK_FALSE(both.IsOver());
}

TEST_CASE("background work answers on the main thread") {
  Run run;
  auto task = InBackground([] { return Run::IsMainThread(); });
  CHECK_FALSE(task.IsOver());
  Loop::Frame(0.001);  // waits for it, as in all tests
  CHECK_FALSE(task.Result());
}
