#pragma once
#include <string>

// Two games with one home would write over each other's records, so each locks its home as long as it runs.
// The system frees the lock however the game ends.
class HomeLock {
 public:
  explicit HomeLock(const std::string& home);  // makes the folder
  HomeLock(const HomeLock&) = delete;
  ~HomeLock();

  bool IsTaken() const { return isTaken; }  // by another game

 private:
  int folder = -1;
  bool isTaken = false;
};
