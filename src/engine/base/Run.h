// One running game. What would be static belongs to it, so that ending a run and beginning another in the
// same process is as good as starting the process anew.
#pragma once
#include <cstddef>
#include <functional>
#include <memory>
#include <vector>

class Run {
 public:
  Run();
  Run(const Run&) = delete;
  ~Run();  // ends what was still under way, then the last made goes first

  static bool IsOn() { return current; }
  static bool IsMainThread();  // the thread that began the run; only it may use Get

  // For work under way: its clean-up still finds everything that it used, whenever that was made.
  static void BeforeEnd(std::function<void()> end) { current->ends.push_back(std::move(end)); }

  // The run's own T, made on first use.
  template <class T>
  static T& Get() {
    static const size_t index = nextIndex++;
    auto& slots = current->slots;
    if (index < slots.size() && slots[index]) return *static_cast<T*>(slots[index]);
    auto made = std::make_shared<T>();
    if (index >= slots.size()) slots.resize(index + 1);
    slots[index] = made.get();
    current->owned.push_back({std::move(made), index});
    return *static_cast<T*>(slots[index]);
  }

 private:
  struct Owned {
    std::shared_ptr<void> object;
    size_t index;
  };
  static Run* current;
  static size_t nextIndex;
  std::vector<void*> slots;
  std::vector<Owned> owned;
  std::vector<std::function<void()>> ends;
};
