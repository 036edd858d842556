#include "level/people/Customer.h"

#include "engine/animation/Tween.h"
#include "engine/tasks/Loop.h"
#include "game/relics/RelicHelper.h"
#include "level/LevelNews.h"
#include "level/Manager.h"
#include "level/benches/Bench.h"
#include "level/people/CustomerSpawner.h"
#include "level/tables/Table.h"

COMPONENT(Customer)

void Customer::Init(float givenSpeed, Manager& runs, const Spot& end, int spawner) {
  speed = givenSpeed;
  manager = &runs;
  endPoint = end;
  spawnerIndex = spawner;
}

void Customer::TakeASeat(Chair& chair) {
  myChair = &chair;
  chair.TakeASit();
}

void Customer::OnDestroy() {
  if (manager) manager->RemoveCustomer(*this);
}

float Customer::GetSpeed() const {
  double relic = RelicHelper::GetValue(RelicType::ClientsSpeedUpgrade);
  return speed * (relic > 0 ? float(relic) : 1) * (IsSpedUp() ? kSpeedUp : 1);
}

Routine<> Customer::Visit() {
  {
    AtEnd leave([this] { LeaveChair(); });
    co_await SitDown();
    manager->RegisterFreeCustomer(*this);
    co_await Until([this] { return myOrder && myOrder->count == 0; });
    eating.Stop();
    co_await TakeDish(lastDish);
  }
  LevelNews::Get().customerServed.Raise(*this);
  co_await GoHome();
}

Routine<> Customer::SitDown() {
  co_await WalkTo(*myChair->plan.at);
  GetAnimator().SetBool(myChair->plan.pose, true);
  co_await StepTo(LevelScene::ToWorld(*myChair->plan.at), myChair->plan.at->Facing());
}

void Customer::LeaveChair() {
  if (!myChair || !manager) return;  // the whole level goes
  GetAnimator().SetBool(myChair->plan.pose, false);
  myChair->TakeUp();
  manager->AddCustomer(spawnerIndex);
}

Routine<> Customer::GoHome() {
  manager->customerSpawners[size_t(spawnerIndex)]->AddChance(*this);
  co_await WalkTo(endPoint);
  Owner().Destroy();
}

void Customer::TakeOrder(Order order) {
  myOrder = std::move(order);
  LevelNews::Get().customerOrdered.Raise(*this);
}

// At a bar they sit so close that it would hide the next one's face: there it hangs behind the guest.
Vector3 Customer::PlaceForBubble() const {
  if (!myChair || myChair->plan.pose != "stool") return {};
  float out = myChair->plan.at->x > myChair->plan.look.x ? 0.75f : -0.75f;
  return Owner().Turn().Inverse() * Vector3{out * ModelLibrary::Get().Scale(), 0, 0};
}

// Between the table's middle, or the belt, and the guest.
Vector3 Customer::PlaceForDish() const {
  auto& seat = myChair->plan;
  return Mix(LevelScene::ToWorld(seat.look), LevelScene::ToWorld(*seat.at), 0.35f) +
         Vector3{0, myChair->myTable->plan.tips.y * ModelLibrary::Get().Scale(), 0};
}

void Customer::GetPartOfOrder(const Order& dish) {
  GetAnimator().SetTrigger("Pay");
  if (dish.dish) dish.dish->SetParent(Owner(), true);
  if (--myOrder->count == 0) {
    if (!dish.isHot) manager->GiveBackOrder(*dish.bench);
    lastDish = dish.dish;
  } else {
    eating.Stop();
    eating = StartRoutine(Eat(dish.dish));
  }
}

Routine<> Customer::Eat(Ref<SceneObject> dish) {
  AtEnd clear([this, dish] {
    GetAnimator().SetBool("Eat", false);
    if (dish) dish->Destroy();
  });
  co_await Seconds(1);
  GetAnimator().SetBool("Eat", true);
  co_await Seconds(5);
}
