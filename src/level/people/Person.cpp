#include "level/people/Person.h"

#include "engine/animation/Tween.h"
#include "engine/content/Content.h"
#include "engine/render/Collider.h"
#include "engine/tasks/Loop.h"
#include "game/base/SettingsStorage.h"
#include "game/boosts/BoostUserStorage.h"
#include "level/PlayEffect.h"
#include "level/TapToAnimate.h"
#include "level/moving/Transports.h"

namespace {

constexpr float kTurn = 0.15f, kStep = 0.25f;  // seconds
constexpr float kReach = 0.19f;                // until hands meet what they reach for
constexpr float kSettle = 0.12f;               // until it lies in them, or where it was put

Tween Settle(SceneObject& dish, Vector3 place) {
  return Tween(&dish).Move(dish, place, kSettle).Together().Turn(dish, {}, kSettle);
}

}  // namespace

void Person::Appear(const Spot& spot, ModelInstance model) {
  auto& person = Owner();
  person.SetPosition(LevelScene::ToWorld(spot));
  person.SetTurn(spot.Facing());
  figure = &person.Add<Figure>();
  figure->Show(std::move(model));
  figure->Use(Content::Get().Load<AnimatorPlan>("animations/people.motion"));
  agent = &person.Add<NavigationAgent>();
  person.Add<TapToAnimate>();                // people laugh, or wave if they are busy
  person.Find<Collider>()->givesWay = true;  // a tap on the bench behind them is meant for it
  StartRoutine(WatchSpeed());
}

bool Person::IsSpedUp() { return BoostUserStorage::Get().GetSpeedUpTime() > 0; }

void Person::UpdateSpeed() { agent->speed = GetSpeed() * ModelLibrary::Get().Scale(); }

Routine<> Person::WatchSpeed() {
  for (;; co_await Seconds(0.2)) {
    if (Hurries() != sneakers.empty()) continue;
    UpdateSpeed();
    if (sneakers.empty()) {
      PutOnSneakers();
    } else {
      for (auto& worn : std::exchange(sneakers, {})) worn->Destroy();
    }
  }
}

void Person::PutOnSneakers() {
  sneakers.push_back(&PlayEffect("quickShoes", Owner()).Owner());
  for (auto* leg : {"lowerLegLeft", "lowerLegRight"}) {
    auto& foot = figure->ObjectAt(leg);
    sneakers.push_back(&foot);
    ModelView::Create(SettingsStorage::Get().GetSpeedUpSneakers(), foot);
  }
}

Routine<> Person::WalkAlong(std::vector<Spot> way) {
  AtEnd stop([this] {
    agent->Stop();
    GetAnimator().SetFloat("Speed", 0);
  });
  agent->SetEnabled(true);
  UpdateSpeed();
  for (auto& spot : way) {
    agent->brakes = &spot == &way.back();
    agent->SetDestination(LevelScene::ToWorld(spot));
    while (!agent->HasArrived()) {
      GetAnimator().SetFloat("Speed", agent->CurrentSpeed());
      co_await NextFrame();
    }
  }
}

Routine<> Person::WalkAndFace(Spot spot) {
  co_await WalkTo(spot);
  co_await Tween(&Owner()).Turn(Owner(), spot.Facing(), kTurn);
}

Routine<> Person::TurnTo(Vector3 place) {
  Vector3 way = place - Owner().WorldPosition();
  auto facing = Quaternion::Towards(way);
  co_await Tween(&Owner()).Turn(Owner(), facing, kTurn);
}

void Person::GoAboard(SceneObject& vehicle, Vector3 seat) {
  agent->SetEnabled(false);
  Owner().SetParent(vehicle);
  Owner().SetPosition(seat);
  Owner().SetTurn({});
  GetAnimator().SetBool("Ride", true);
}

Routine<> Person::StepTo(Vector3 place, Quaternion facing) {
  agent->SetEnabled(false);
  co_await Tween(&Owner()).Move(Owner(), place, kStep).Together().Turn(Owner(), facing, kStep);
}

Routine<> Person::Ride(std::string track) {
  constexpr float kTilesPerSecond = 5;
  const Vector3 seat = Vector3{0, 0.35f, -0.2f} * ModelLibrary::Get().Scale();
  Ref<Transports> transports = Transports::Get();
  auto& path = transports->Find(track);
  co_await WalkAndFace(path.start);
  co_await Until([&] { return transports->IsStartFree(path); });
  Ref<SceneObject> cart = &transports->GetTransport(path);
  AtEnd getOff([this, cart, transports] {
    GetAnimator().SetBool("Ride", false);
    if (cart && transports) transports->ReturnTransport(*cart);
  });
  GetAnimator().SetBool("Ride", true);
  co_await StepTo(cart->World() * seat, cart->Turn());
  for (Rolling ride; ride.distance < path.way.Length();) {
    ride.Advance(path.way.Length(), kTilesPerSecond * ModelLibrary::Get().Scale(), Time::Delta());
    cart->SetPosition(path.way.PlaceAt(ride.distance));
    Owner().SetPosition(cart->Position() + cart->Turn() * seat);
    co_await NextFrame();
  }
  co_await StepTo(LevelScene::ToWorld(path.end), cart->Turn());
}

Routine<> Person::TakeDish(Ref<SceneObject> dish) {
  GetAnimator().SetBool("Tray", true);
  co_await Seconds(kReach);
  if (!dish) co_return;
  dish->SetParent(Hands(), true);
  co_await Settle(*dish, {});
}

Routine<> Person::PutDish(Ref<SceneObject> dish, Vector3 place) {
  GetAnimator().SetBool("Tray", false);
  co_await Seconds(kReach);
  if (!dish) co_return;
  dish->SetParent(*Owner().Parent(), true);  // the level
  co_await Settle(*dish, place);
}
