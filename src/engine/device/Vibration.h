// Shakes the device. A desktop has nothing to shake, so it only remembers what was asked of it.
#pragma once

class Vibration {
 public:
  bool isThere = true;  // false: a device that can't

  void Pop() { Shake(kPop); }  // the shortest one that is felt
  void Shake(int milliseconds) {
    if (!isThere) return;
    ++count;
    last = milliseconds;
  }
  int Count() const { return count; }
  int LastMilliseconds() const { return last; }

 private:
  static constexpr int kPop = 50;
  int count = 0, last = 0;
};
