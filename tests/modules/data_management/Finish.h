#pragma once
#include <chrono>
#include <thread>

#include "engine/tasks/Loop.h"
#include "engine/tasks/Task.h"

// Lets frames pass until the task is over.
template <class T>
auto Finish(Task<T> task) {
  while (!task.IsOver()) {
    std::this_thread::sleep_for(std::chrono::microseconds(100));
    Loop::Frame(0.001);
  }
  return task.Result();
}
