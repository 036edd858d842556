// Somebody who has never played such a game. He taps what he is shown, and sometimes beside it; and his game
// is killed each time he is shown something new.
//
//   Newcomer player;
//   CHECK(player.FollowsUntil([] { return IsOver(1); }));
#pragma once
#include <functional>
#include <set>

#include "game/player/Lesson.h"
#include "stories/Player.h"

class Newcomer : public Player {
 public:
  explicit Newcomer(double deviceUtc = kNewYear) : Player(deviceUtc, Knows::Nothing) {}

  static bool HasLearnt(Lesson lesson);
  bool FollowsUntil(const std::function<bool()>& isThere, double mostSeconds = 300);
  bool Learns(Lesson lesson) {
    return FollowsUntil([=] { return HasLearnt(lesson); });
  }

  virtual void ComeBack() {}  // to where he was when his game was killed

  bool isKilled = true;

 protected:
  struct Hint {
    std::string what;  // empty: he is shown nothing
    Vector2 place;     // on the canvas
  };
  static Hint FindHint();
  void TapAt(Vector2 canvasPoint);
  void GoOn();

 private:
  std::set<std::string> seen;
};
