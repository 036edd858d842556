#include "level/street/MovingCustomerSpawner.h"

#include "engine/animation/Figure.h"
#include "engine/animation/Tween.h"
#include "engine/content/Content.h"
#include "engine/tasks/Loop.h"
#include "level/LevelNews.h"
#include "level/Manager.h"
#include "level/street/Passenger.h"

COMPONENT(MovingCustomerSpawner)

void MovingCustomerSpawner::Place(LevelScene& shown, int number, const LevelPlan::Vehicle& described) {
  CustomerSpawner::Place(shown, number);
  plan = described;
  auto& library = ModelLibrary::Get();
  for (auto* place : {&plan.start, &plan.stop, &plan.driver}) *place = *place * library.Scale();
  for (auto& seat : plan.seats) seat = seat * library.Scale();
  Owner().SetPosition(plan.start);
  deck = &Owner().AddChild("deck");
  deck->Add<ModelView>().Show(library.Make(plan.model, {{"tint", plan.tint}}));
  auto& animator = Animator::Of(*deck);
  animator.Use(Content::Get().Load<AnimatorPlan>("animations/scenery.motion"));
  animator.Play("boat");
  auto& driver = deck->AddChild("driver");
  driver.SetPosition(plan.driver);
  driver.Add<Figure>().Show(library.Make("manager.crowd", {{"shirt", "cream"}, {"band", plan.tint}}));
  driver.Find<Figure>()->Use(Content::Get().Load<AnimatorPlan>("animations/people.motion"));
  Animator::Of(driver).SetBool("Drive", true);
  // Only then is it known which seats are to be filled.
  LevelNews::Get().levelOpened.Subscribe(this, [this](Manager& manager) { StartRoutine(Move(&manager)); });
}

Routine<> MovingCustomerSpawner::Move(Ref<Manager> manager) {
  for (;; co_await DriveTo(plan.start)) {
    Load(*manager);
    Owner().SetTurn(Quaternion::Towards(plan.stop - plan.start));  // out of sight
    co_await Seconds(1);
    co_await DriveTo(plan.stop);
    isAtStop = true;
    do co_await Seconds(0.5);
    while (!IsEverybodyBack());
    isAtStop = false;
    co_await TurnRound();
  }
}

// The front goes round outside: there is more room than by the restaurant.
Routine<> MovingCustomerSpawner::TurnRound() {
  constexpr float kHalf = 0.5f;
  auto outwards = Quaternion::About({0, 1, 0}, plan.stop.x > 0 ? 90 : -90);
  co_await Tween(this)
      .Turn(Owner(), outwards, kHalf, Ease::InQuad)
      .Turn(Owner(), Quaternion::Towards(plan.start - plan.stop), kHalf, Ease::OutQuad);
}

Routine<> MovingCustomerSpawner::DriveTo(Vector3 place) {
  float seconds = (place - Owner().Position()).Length() / (plan.speed * ModelLibrary::Get().Scale());
  co_await Tween(this).Move(Owner(), place, seconds, Ease::InOutQuad);
}

void MovingCustomerSpawner::Load(Manager& manager) {
  for (auto& customer : customers)
    if (customer) customer->Owner().Destroy();
  customers.clear();
  freeSeats = plan.seats;
  for (int i = std::min(manager.SeatsToFill(index), int(freeSeats.size())); i > 0; --i)
    manager.SpawnCustomer(index);
}

Customer& MovingCustomerSpawner::SpawnCustomer(Manager& manager, const Chair&) {
  auto& customer = scene->Owner().AddChild("passenger").Add<Passenger>();
  Begin(customer, manager, plan.landing, plan.landing, plan.speed);
  auto seat = freeSeats.begin() + RandomHelper::Next(int(freeSeats.size()));
  customer.TakeSeat(*this, *seat, customers.size());
  freeSeats.erase(seat);
  customers.push_back(&customer);
  return customer;
}

bool MovingCustomerSpawner::IsEverybodyBack() const {
  return std::ranges::all_of(customers, [](auto& customer) { return !customer || customer->IsWaiting(); });
}
