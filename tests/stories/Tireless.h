// Somebody who never tires. He begins anywhere, plays at random and keeps books; what he finds wrong fails
// the test. His game follows from its number, as far as the network's threads allow.
#pragma once
#include <random>

#include <unistd.h>

#include "stories/Books.h"
#include "stories/Newcomer.h"

class Tireless : public Newcomer {
 public:
  explicit Tireless(unsigned number);
  ~Tireless() { alarm(0); }  // other tests may follow in this process
  void Play(int steps);

 private:
  // Where he begins
  void BeginAnywhere();
  void GetRich();

  // What he does
  void TapSomething();
  void TapAgain();
  void AwaitWhatIsDue();
  void FollowTheHand();
  void Hurry();
  void GoBack();
  void Scroll();
  void Sleep();
  void BeAway(double seconds);
  void BeKilled();
  void GoHome();  // and settles his books there

  // What happens around him
  void ChangeTheWorld();
  void MendTheWorld();
  void HoldSale(bool isOn);  // from the next start on

  static std::vector<Hint> WithinReach();
  static bool IsHome();

  void Tell(const std::string& what) const;
  int Roll(int sides) { return int(dice() % unsigned(sides)); }
  template <class T>
  T OneOf(std::initializer_list<T> choices) {
    return choices.begin()[Roll(int(choices.size()))];
  }
  void TapThere(Vector2 place);
  void Restart();

  std::mt19937 dice;
  std::map<std::string, int> taps;  // by name: what he has tapped least draws him most
  Vector2 lastTap;
  Books books;
};
