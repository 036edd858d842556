// What happens in the restaurant, for whoever wants to know: bubbles, quests, lessons. The level tells
// it here and calls none of them. It outlives the levels, so one subscription is enough:
//
//   LevelNews::Get().dishSold.Subscribe(this, [this](const Order& dish) { ShowMoney(dish); });
#pragma once
#include "engine/base/Event.h"
#include "engine/base/Run.h"

class Bench;
class BenchTable;
class Customer;
class HardPopup;
class Investor;
class Manager;
class Tips;
class Worker;
struct LevelData;
struct Order;
struct UpgradeData;

struct LevelNews {
  static LevelNews& Get() { return Run::Get<LevelNews>(); }

  Event<Manager&> levelOpened;  // all that its plan holds is there, and the player's progress restored
  Event<> levelTouched;         // a finger taps or scrolls it: what is open over it closes

  // Benches and upgrades: what the player does, not what a save restores
  Event<Bench&> benchInstalled;
  Event<Bench&> benchUpgraded;         // by one level; installing it is no upgrade
  Event<Bench&, int> benchBoxTouched;  // the number of the cooking place whose box begins to open
  Event<Bench&> benchBoxOpened;
  Event<Bench&> benchClicked;
  Event<HardPopup&> gemsFound;          // in the first box of a bench
  Event<> gemsTouched;                  // they are there for an advertisement
  Event<BenchTable&, float> placeBusy;  // cooks by itself, for so many seconds
  Event<const UpgradeData&> upgradeBought;

  // The way through the restaurants. Those of events have no end
  Event<> levelCompleted;                     // the player has brought all benches to the top
  Event<const LevelData&, bool> levelPassed;  // he goes on from there; or even to a new city

  // People
  Event<Worker&> workerHired;         // stepped out of the crate
  Event<Worker&, float> workerBusy;   // takes an order or cooks, for so many seconds
  Event<Worker&, bool> workerAsleep;  // or awake again
  Event<Customer&> customerOrdered;   // myOrder tells what
  Event<Customer&> customerServed;    // has all dishes and leaves

  // Visitors
  Event<> visitorTimesChanged;           // an offer or a guest cook's work began or ended: rings of the HUD
  Event<> staffHired;                    // for an advertisement; he comes out of his crate later
  Event<Investor&, bool> investorWaits;  // at his place with an offer, or no longer
  Event<> investorTouched;               // he or his bubble: the player wants to hear the offer

  // Dishes
  Event<const Order&> dishCooked;
  Event<const Order&> dishSold;  // handed over and paid; the customer's myOrder counts without it
  Event<Tips&> tipsLaid;         // the first on a table; they may grow
  Event<Tips&> tipsTaken;        // by the player
};
