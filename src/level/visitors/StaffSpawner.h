// Extra hands: once the restaurant is busy, a guest cook offers his help now and then. For an advertisement
// he comes in a crate and works for a while. A start of the game takes up a visit where it was.
#pragma once
#include <optional>

#include "engine/objects/Scene.h"
#include "level/people/WorkerSpawner.h"
#include "level/visitors/VisitorTime.h"

class StaffSpawner : public WorkerSpawner, public Published<StaffSpawner> {
 public:
  void Place(Manager& manager, const LevelPlan::Visitor& plan,
             std::vector<InteractionType> workerInteractions);

  static bool CanSpawnStaff();  // there is enough to do
  const std::optional<VisitorTime>& Offer() const { return offer; }
  const std::optional<VisitorTime>& Work() const { return work; }

  void Hire();                   // the advertisement was watched
  void SpawnStaffImmediately();  // makes the offer now

  void SpawnBox() override { StartRoutine(Visit()); }

 private:
  Routine<> TakeUpVisit();
  Routine<> CoolDown(int seconds);
  Routine<> MakeOffers();
  Routine<> Visit();
  Routine<> WaitForBox();
  Routine<> DoWork(int seconds);
  void Show(std::optional<VisitorTime>& time, std::optional<VisitorTime> shown);
  void OnNextLevel();

  LevelPlan::Visitor visitor;
  std::optional<VisitorTime> offer, work;
};
