// Shakes the device. A desktop has nothing to shake, so it only remembers what was asked of it.
#pragma once
#include "engine/base/Enumerators.h"
#include "engine/base/Run.h"

// Some systems know feelings in place of lengths: that of a blow, or of news.
enum class ImpactFeedback { Heavy, Medium, Light, Rigid, Soft };
enum class NotificationFeedback { Error, Success, Warning };

class Vibration {
 public:
  static Vibration& Get() { return Run::Get<Vibration>(); }

  bool isThere = true;  // false: a device that can't

  void Pop() { Shake(kPop); }  // the shortest one that is felt
  void Shake(int milliseconds) {
    if (!isThere) return;
    ++count;
    last = milliseconds;
  }
  void Give(ImpactFeedback feedback) { lastFeedback = NameOf(feedback); }
  void Give(NotificationFeedback feedback) { lastFeedback = NameOf(feedback); }

  int Count() const { return count; }
  int LastMilliseconds() const { return last; }
  std::string_view LastFeedback() const { return lastFeedback; }

 private:
  static constexpr int kPop = 50;
  int count = 0, last = 0;
  std::string_view lastFeedback;
};
