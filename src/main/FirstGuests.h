// Life in a restaurant that nobody runs yet: guests come, order, eat and pay, cooks cook, waiters bring the
// dishes.
#pragma once
#include "level/LevelScene.h"

class Animator;
class Element;
class Figure;

class FirstGuests : public Component {
 public:
  void Begin(LevelScene& scene);
  void OnDestroy() override;

 private:
  struct Dish;
  struct Seat {
    const LevelPlan::Table* table;
    const LevelPlan::Chair* chair;
    bool isTaken = false;
    const Dish* wish = nullptr;  // what the guest waits for
    Ref<SceneObject> plate;      // what stands before him
  };
  static const Dish& FindDish(std::string_view bench);
  const Dish& ChooseDish() const;

  void OpenBenches();
  void AddSign(const LevelPlan::Bench& bench, bool isOpen);
  Figure& AddPerson(std::string_view model, const Spot& spot, const ModelSlots& slots);
  ModelSlots SomebodysLook() const;
  Element* AddBubble(std::string_view name, Vector3 point);

  Routine<> Visit(int number);  // again and again, as somebody else each time
  Routine<> Eat(Seat& seat, Animator& guest);
  Routine<> Pay(Vector3 where);
  Routine<> Cook(const LevelPlan::Bench& bench, const LevelPlan::CookingPlace& place);
  Routine<> Serve(const Spot& rest, int number);
  Routine<> Bring(Figure& waiter, Seat& seat);
  Seat* FindFreeSeat();
  Seat* FindWaiting();  // at a table without a waiter
  bool IsBusy(const void* place) const;

  Ref<LevelScene> scene;
  std::vector<Seat> seats;
  std::vector<const void*> busy;  // tables and places at the counter where a waiter is or goes to
  Ref<Element> bubbles;           // behind the HUD
};
