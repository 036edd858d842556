#include "level/street/Passenger.h"

#include "engine/tasks/Loop.h"
#include "level/Manager.h"
#include "level/street/MovingCustomerSpawner.h"

COMPONENT(Passenger)

void Passenger::TakeSeat(MovingCustomerSpawner& comesWith, Vector3 place, size_t getsOffAs) {
  vehicle = &comesWith;
  seat = place;
  number = getsOffAs;
  GoAboard(vehicle->Deck(), seat);
}

Routine<> Passenger::Trip() {
  co_await Until([this] { return vehicle->IsAtStop(); });
  co_await Seconds(0.5 * double(number));
  Owner().SetParent(manager->Owner(), true);
  GetAnimator().SetBool("Ride", false);
  co_await StepTo(LevelScene::ToWorld(vehicle->Landing()), vehicle->Landing().Facing());
  co_await Visit();
}

Routine<> Passenger::GoHome() {
  vehicle->AddChance(*this);
  co_await WalkTo(vehicle->Landing());
  co_await StepTo(vehicle->Deck().World() * seat, vehicle->Deck().WorldTurn());
  GoAboard(vehicle->Deck(), seat);
  isWaiting = true;
}
