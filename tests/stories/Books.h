// What a careful player would write down: what he owns, what he has paid, and what the HUD says. A check
// fails the test where the game has got that wrong.
#pragma once
#include <map>
#include <string>

#include "engine/base/Event.h"

class Books : Subscriber {
 public:
  void Follow();  // a game that starts

  using Goods = std::map<std::string, double>;
  static Goods Owned();
  static void CheckNothingIsLost(const Goods& before);  // since then, by a game that was only ended
  static void CheckOffers();

  // For a game in which nothing has been under way for some minutes.
  void CheckPayments() const;
  static void CheckBalances();

 private:
  std::map<std::string, int> sold;  // by the store, for money
};
