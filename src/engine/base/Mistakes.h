// What goes wrong in one step of the game must not end it: the mistake is logged and the rest goes on.
#pragma once
#include <exception>
#include <string_view>

class Mistakes {
 public:
  // Runs the step; `who` is for the log.
  template <class F>
  static void Contain(std::string_view who, F&& step) {
    if (endTheGame) return step();
    try {
      step();
    } catch (const std::exception& mistake) {
      Tell(who, mistake);
    }
  }
  inline static bool endTheGame = false;  // for tests, which then fail

 private:
  static void Tell(std::string_view who, const std::exception& mistake);
};
