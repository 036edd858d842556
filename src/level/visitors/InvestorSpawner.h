// Brings an investor now and then, once the restaurant earns enough.
#pragma once
#include "engine/objects/Scene.h"
#include "level/Manager.h"
#include "level/visitors/Investor.h"

class InvestorSpawner : public Component, public Published<InvestorSpawner> {
 public:
  static constexpr int PROGRESS_EVENT_BENCH_ID = 1, MIN_PROGRESS_EVENT_BENCH_LEVEL = 10;

  void Place(Manager& manager);
  bool HasInvestor() const { return bool(character); }
  bool IsShowingOrWaitShow() const { return character && character->ShowsOffer(); }
  std::optional<VisitorTime> Offer() const { return character ? character->Offer() : std::nullopt; }

  void WindowOpened(Component& window);  // the player hears his offer
  void WindowClosed(bool adWatched);     // and has answered him
  void SpawnInvestorImmediately();

 private:
  Routine<> TakeUpVisit();
  Routine<> CoolDown(int seconds);
  Routine<> BringInvestors();
  Routine<> Visit(bool isThere);
  bool CanCome() const;

  Ref<Manager> manager;
  Ref<Investor> character;
  bool adWatched = false;  // during the last visit
};
