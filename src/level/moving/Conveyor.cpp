#include "level/moving/Conveyor.h"

#include "engine/animation/Tween.h"
#include "engine/base/Time.h"
#include "engine/render/ModelView.h"
#include "game/base/RandomHelper.h"
#include "level/LevelScene.h"
#include "level/Manager.h"
#include "level/people/Customer.h"
#include "level/tables/Table.h"

COMPONENT(Conveyor)

static constexpr float kTray = 0.45f;  // tiles
static constexpr float kTilesPerSecond = 1.2f;

void Conveyor::Place(const LevelPlan::Belt& described) {
  plan = described;
  float scale = ModelLibrary::Get().Scale();
  for (size_t i = 0; i < plan.put.size(); ++i) {
    Vector3 dish = plan.lay[i], &wait = plan.wait;
    std::vector<Vector3> way{{dish.x, wait.y, dish.z}, {wait.x, wait.y, dish.z}, wait};
    for (auto& stop : plan.stops) way.push_back(stop.at.At(wait.y));
    for (auto& corner : way) corner = corner * scale;
    putPoints.push_back({plan.put[i], dish * scale, Track(way)});
  }
  auto& way = putPoints.front().way;
  for (size_t i = 0; i < plan.stops.size(); ++i) stops.push_back(way.DistanceTo(i + 3) - way.DistanceTo(2));
}

const Conveyor::PutPoint& Conveyor::GetPutOrderPoint() const { return RandomHelper::AnyOf(putPoints); }

bool Conveyor::HasRoomAt(const PutPoint& point) const { return IsFree(point.way.PlaceAt(0), trays.size()); }

void Conveyor::PutOrder(Order order, const PutPoint& point) {
  auto& object = Owner().AddChild("tray");
  ModelLibrary& library = ModelLibrary::Get();
  object.Add<ModelView>().Show(library.Make(plan.tray));
  Tray tray{&object, &point, std::move(order), -point.way.DistanceTo(2)};
  object.SetPosition(PlaceOf(tray, tray.distance));
  if (tray.order->dish) tray.order->dish->SetParent(object, true);
  auto behind = std::ranges::find_if(trays, [&](auto& other) { return other.distance < tray.distance; });
  trays.insert(behind, std::move(tray));
}

Vector3 Conveyor::PlaceOf(const Tray& tray, float distance) const {
  return tray.from->way.PlaceAt(distance + tray.from->way.DistanceTo(2));
}

bool Conveyor::IsFree(Vector3 place, size_t traysAhead) const {
  const float room = kTray * ModelLibrary::Get().Scale();
  return std::ranges::none_of(trays.begin(), trays.begin() + std::ptrdiff_t(traysAhead), [&](auto& other) {
    return other.object && (other.object->Position() - place).Length() < room;
  });
}

void Conveyor::OnFrame() {
  std::erase_if(trays, [](auto& tray) { return !tray.object; });
  float way = kTilesPerSecond * ModelLibrary::Get().Scale() * Time::Delta();
  for (size_t i = 0; i < trays.size(); ++i) Move(i, way);
  // Two that come from different sides may change their order on the way to the gathering point.
  std::ranges::sort(trays, std::greater(), &Tray::distance);
}

bool Conveyor::CanPlaceOrder() const { return std::ranges::none_of(trays, &Tray::holdsBack); }

void Conveyor::Move(size_t index, float way) {
  auto& tray = trays[index];
  float to = tray.distance + way;
  bool leaves = tray.distance <= 0 && to > 0;
  if (leaves && !CanPlaceOrder()) {
    to = 0;
    leaves = false;
  }
  Vector3 place = PlaceOf(tray, to);
  if (!IsFree(place, index)) return;
  if (leaves) tray.holdsBack = true;
  tray.distance = to;
  tray.object->SetPosition(place);
  while (tray.nextStop < stops.size() && stops[tray.nextStop] <= to) Pass(tray, tray.nextStop++);
  if (tray.nextStop == stops.size()) Leave(tray);
}

void Conveyor::Pass(Tray& tray, size_t stop) {
  if (plan.stops[stop].free) tray.holdsBack = false;
  if (!plan.stops[stop].serves || !tray.order || !tray.order->customer) return;
  auto& chair = tray.order->customer->myChair;
  if (chair && chair->plan.stop == int(stop)) StartRoutine(HandOver(*std::exchange(tray.order, {})));
}

// A dish that has missed its guest goes round again.
void Conveyor::Leave(Tray& tray) {
  tray.holdsBack = false;
  if (tray.order && tray.order->customer) {
    tray.distance = -tray.from->way.DistanceTo(2);
    tray.nextStop = 0;
  } else {
    tray.object->Destroy();
  }
}

Routine<> Conveyor::HandOver(Order order) {
  if (order.dish) {
    order.dish->SetParent(*Owner().Parent(), true);
    co_await Tween(this).Move(*order.dish, order.customer->PlaceForDish(), 0.3f, Ease::InOutQuad);
  }
  if (order.customer) {
    Manager::Get()->Sell(order);
  } else if (order.dish) {
    order.dish->Destroy();
  }
}
