#include <doctest/doctest.h>

#include "app/ThreadDataTransfer.h"

TEST_CASE("on the main thread values are processed when its owner says so") {
  ThreadDataTransfer<int> queue(true);
  std::vector<int> processed;
  queue.Enqueue(1);
  queue.Update();  // nobody processes them yet
  queue.Enqueue(2);
  CHECK(queue.ToString() == "ThreadDataTransfer of int: 1 dispatching, 1 accumulated");

  queue.Process([&](int value) {
    processed.push_back(value);
    if (value == 2) queue.Enqueue(3);
    if (value == 3) queue.HoldProcess(true);
  });
  queue.Update();
  CHECK(processed == std::vector{1, 2});
  queue.Enqueue(4);
  queue.Update();
  CHECK(processed == std::vector{1, 2, 3});
  queue.HoldProcess(false);
  queue.Update();
  CHECK(processed == std::vector{1, 2, 3, 4});

  queue.Enqueue(5);
  queue.Clear();
  queue.Enqueue(6);
  queue.Update();
  queue.Dispose();
  queue.Enqueue(7);
  queue.Update();
  CHECK(processed == std::vector{1, 2, 3, 4, 6});
}

TEST_CASE("a thread of its own processes what many threads give, to the last value") {
  constexpr int kThreads = 4, kValues = 2000;
  std::vector<std::vector<int>> processed(kThreads);
  std::thread::id processor;
  {
    ThreadDataTransfer<std::pair<int, int>> queue(false);
    std::vector<std::jthread> threads;
    for (int thread = 0; thread < kThreads; ++thread) {
      threads.emplace_back([&queue, thread] {
        for (int i = 0; i < kValues; ++i) queue.Enqueue({thread, i});
      });
    }
    queue.Process([&](const std::pair<int, int>& value) {
      processor = std::this_thread::get_id();
      processed[size_t(value.first)].push_back(value.second);
    });
  }
  CHECK(processor != std::this_thread::get_id());
  for (auto& values : processed) {
    CHECK(values.size() == kValues);
    CHECK(std::ranges::is_sorted(values));
  }
}

TEST_CASE("who stops processing hears nothing more, and a disposed queue ends though it is held") {
  ThreadDataTransfer<int> queue(false);
  std::atomic<int> count = 0;
  {
    int here = 0;
    queue.Process([&](int) { count = ++here; });
    while (count < 10) queue.Enqueue(1);
    queue.Process({});
  }
  int last = count;
  queue.Enqueue(1);
  queue.HoldProcess(true);
  queue.Process([&](int) { ++count; });
  queue.Dispose();
  queue.HoldProcess(false);
  CHECK(count == last);
}
