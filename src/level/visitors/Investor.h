// A gentleman who comes with an offer, waits for an answer, and leaves.
#pragma once
#include <optional>

#include "level/people/Person.h"
#include "level/visitors/VisitorTime.h"

class Investor : public Person {
 public:
  void Come(const LevelPlan::Investor& plan, bool isThere);
  void Talk(Component& window) { talk = &window; }  // he waits for as long as it is there
  void Answer() { isAnswered = true; }
  bool ShowsOffer() const { return offer.has_value() || !hasArrived; }  // or will soon
  const std::optional<VisitorTime>& Offer() const { return offer; }

 protected:
  float GetSpeed() const override { return 2.2f; }
  bool Hurries() const override { return false; }

 private:
  Routine<> Visit(bool isThere);
  Routine<> MakeOffer();
  void Invite(bool invites);
  void Show(std::optional<VisitorTime> shown);

  LevelPlan::Investor plan;
  std::optional<VisitorTime> offer;
  Ref<Component> talk;
  bool hasArrived = false, isWaiting = false, isAnswered = false;
};
