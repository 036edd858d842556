// Life in a restaurant that nobody runs yet: guests come, eat and go, cooks cook, waiters carry dishes about.
#pragma once
#include "level/LevelScene.h"

class FirstGuests : public Component {
 public:
  void Begin(LevelScene& scene);

 private:
  struct Seat {
    const LevelPlan::Chair* chair;
    bool isTaken = false;
  };

  void AddSign(const LevelPlan::Bench& bench, bool isOpen);
  class Figure& AddPerson(std::string_view model, const Spot& spot, const ModelSlots& slots);
  Routine<> Visit(int number);  // again and again, as somebody else each time
  Routine<> Pay(Vector3 where);
  Routine<> Cook(const LevelPlan::Bench& bench, const LevelPlan::CookingPlace& place);
  Routine<> Serve(const Spot& rest, int number);
  Seat* FindFreeSeat();

  Ref<LevelScene> scene;
  std::vector<Seat> seats;
};
