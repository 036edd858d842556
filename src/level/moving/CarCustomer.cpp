#include "level/moving/CarCustomer.h"

#include "engine/animation/Tween.h"
#include "engine/render/ModelView.h"
#include "engine/tasks/Loop.h"
#include "level/LevelNews.h"
#include "level/benches/Bench.h"
#include "level/moving/CarManager.h"
#include "level/people/CustomerSpawner.h"

COMPONENT(CarCustomer)

namespace {

constexpr float kTilesPerSecond = 3.2f;
constexpr Vector3 kSeat{0, 0.4f, -0.15f}, kBoot{0, 0.57f, -0.76f};  // in the car

}  // namespace

void CarCustomer::GoAndTakeOrder() {
  static constexpr std::array kColours{"mango", "teal", "coral", "leaf", "#6fa8dc", "plum", "cream"};
  way = &dynamic_cast<CarManager&>(*manager);
  auto& colour = kColours[way->Join(*this) % kColours.size()];
  auto& library = ModelLibrary::Get();
  auto& car = Owner().AddChild("car");
  car.SetPosition(kSeat * -library.Scale());
  car.Add<ModelView>().Show(library.Make("openCar", {{"tint", colour}}));
  GetAnimator().SetBool("Drive", true);
  rolling.speed = kTilesPerSecond * library.Scale();
  Place();
  StartRoutine(Visit());
}

Routine<> CarCustomer::Visit() {
  {
    AtEnd leave([this] { LeaveChair(); });
    co_await Until([this] { return StandsAt(way->OrderPlace()); });
    manager->RegisterFreeCustomer(*this);
    co_await Until([this] { return StandsAt(way->TakePlace()); });
    way->RegisterNewWaitingCar(*this);
    co_await Until([this] { return IsServed(); });
    co_await Seconds(0.6);  // the last dish is stowed
  }
  LevelNews::Get().customerServed.Raise(*this);
  manager->customerSpawners.front()->AddChance(*this);
  way->RecalculateCustomersMap();
  co_await Until([this] { return rolling.distance == way->Way().Length(); });
  Owner().Destroy();
}

bool CarCustomer::StandsAt(int wanted) const { return place == wanted && rolling.speed == 0; }

void CarCustomer::OnFrame() {
  rolling.Advance(way->EndFor(*this), kTilesPerSecond * ModelLibrary::Get().Scale(), Time::Delta());
  Place();
}

void CarCustomer::Place() {
  constexpr float kWheels = 1.2f;  // from the front ones to the rear ones
  float scale = ModelLibrary::Get().Scale();
  Owner().SetTurn(way->Way().FacingAt(rolling.distance, kWheels * scale));
  Owner().SetPosition(way->Way().PlaceAt(rolling.distance) + Owner().Turn() * (kSeat * scale));
}

bool CarCustomer::IsServed() const {
  return !orders.empty() && std::ranges::all_of(orders, [](auto& order) { return order.count == 0; });
}

void CarCustomer::TakeOrders(std::vector<Order> taken) {
  orders = std::move(taken);
  LevelNews::Get().customerOrdered.Raise(*this);
}

Vector3 CarCustomer::PlaceForDish() const {
  return manager->scene->Plan().lane->hatch * ModelLibrary::Get().Scale();
}

void CarCustomer::GetPartOfOrder(const Order& dish) {
  GetAnimator().SetTrigger("Pay");
  if (dish.dish) Stow(*dish.dish);
  auto wanted =
      std::ranges::find_if(orders, [&](auto& order) { return order.bench == dish.bench && order.count > 0; });
  if (--wanted->count == 0 && !dish.isHot) manager->GiveBackOrder(*dish.bench);
}

// On the boot, side by side; a new dish takes the place of the oldest.
void CarCustomer::Stow(SceneObject& dish) {
  auto& place = stowed[nextStowed % stowed.size()];
  if (place) place->Destroy();
  place = &dish;
  dish.SetParent(Owner(), true);
  Vector3 there = kBoot - kSeat + Vector3{0.32f * (float(nextStowed++ % stowed.size()) - 1), 0, 0};
  Tween(this).Move(dish, there * ModelLibrary::Get().Scale(), 0.4f, Ease::InOutQuad);
}
