#include "level/ShowPurchase.h"

#include "engine/base/Run.h"
#include "engine/input/Touches.h"
#include "engine/tasks/Loop.h"
#include "engine/ui/ScreenRoot.h"
#include "level/ClickManager.h"
#include "level/Manager.h"
#include "level/SpawnedBox.h"
#include "level/benches/Bench.h"
#include "ui/WindowController.h"

namespace {

// Nothing of the HUD covers it. To be seen well it needs more room: ClickManager::IsSeen.
bool CanBeTapped(Vector3 place) {
  constexpr float kTop = 150, kBottom = 360;  // canvas units
  auto& screen = ScreenRoot::Get();
  float y = screen.PointOver(place).y;
  return y > kTop && y < screen.Size().y - kBottom;
}

struct Purchase {
  Ref<SceneObject> thing;
  Vector3 place;
  bool isShown = false;

  bool IsClosedCrate() const {
    auto* crate = thing ? thing->Find<SpawnedBox>() : nullptr;
    return crate && !crate->IsInAnim();
  }
};

struct Purchases {
  std::vector<Purchase> all;
  RoutineHandle tour;

  Purchase* NextToShow() {
    for (auto& each : all) each.isShown = each.isShown || !each.thing || ClickManager::IsSeen(each.place);
    auto next = std::ranges::find(all, false, &Purchase::isShown);
    return next == all.end() ? nullptr : &*next;
  }
  // Whether a crate waits here that can't be opened from where the player was.
  bool IsCrateHere(const ClickManager& camera, Vector3 before) const {
    Vector3 way = camera.Middle() - before;
    return std::ranges::any_of(all, [&](auto& each) {
      return each.IsClosedCrate() && CanBeTapped(each.place) && !CanBeTapped(each.place + way);
    });
  }
};

// By the bubble of a bench, or while the level shows itself.
bool IsCameraTaken() {
  auto isAtBench = [](auto& bench) { return bench->IsChosen(); };
  return ClickManager::Get()->Disabled || std::ranges::any_of(Manager::Get()->benches, isAtBench);
}
bool IsBusy() {
  return IsCameraTaken() || Touches::Get().Count() > 0 || TutorialHole::Get().IsTutorialHoleCut() ||
         WindowController::Get().AnyWindowIsOpenedOrLoading();
}

// Ends when the player has nothing else to do. False: he has scrolled.
Routine<bool> Rests(const ClickManager& camera) {
  constexpr double kPause = 0.6;  // he may be tapping one crate after the other
  double began = Time::Now(), busy = began;
  co_await Until([&] {
    if (IsBusy()) busy = Time::Now();
    return camera.HasScrolledSince(began) || Time::Now() - busy >= kPause;
  });
  co_return !camera.HasScrolledSince(began);
}

// No further than to a bench that the player opens on the way: its bubble would leave the screen.
Routine<> Fly(ClickManager& camera, Vector3 place) {
  Tween flight = camera.TryMoveCameraToObject(place);
  co_await Until([&] { return !flight.IsRunning() || IsCameraTaken(); });
  flight.Stop();
}

// Ends when nothing is left to do there. False: the player has moved on.
Routine<bool> Visit(ClickManager& camera, Purchase purchase, Vector3 before) {
  constexpr double kLook = 1.5;  // seconds, at what was in the crate
  double began = Time::Now();
  auto hasMovedOn = [&] { return IsCameraTaken() || camera.HasScrolledSince(began); };
  co_await Fly(camera, purchase.place);
  double busy = Time::Now();
  co_await Until([&] {
    bool waits = purchase.IsClosedCrate() || Run::Get<Purchases>().IsCrateHere(camera, before);
    if (waits || IsBusy()) busy = Time::Now();
    return hasMovedOn() || Time::Now() - busy >= kLook;
  });
  co_return !hasMovedOn();
}

Routine<> Tour(ClickManager& camera) {
  auto& purchases = Run::Get<Purchases>();
  bool isWithUs = co_await Rests(camera);
  while (isWithUs && purchases.NextToShow()) {
    Vector3 before = camera.Middle();
    while (auto* next = isWithUs ? purchases.NextToShow() : nullptr) {
      next->isShown = true;
      isWithUs = co_await Visit(camera, *next, before);
    }
    if (!isWithUs) break;
    co_await Fly(camera, before);
    isWithUs = co_await Rests(camera);  // he may have bought more on the way
  }
  for (auto& each : purchases.all) each.isShown = true;  // whoever moves on finds the others himself
}

}  // namespace

void ShowPurchase(SceneObject& thing, Vector3 place) {
  auto& purchases = Run::Get<Purchases>();
  std::erase_if(purchases.all, [](auto& each) { return !each.thing; });
  purchases.all.push_back({.thing = &thing, .place = place});
  auto* level = Manager::Get();  // with which the tour ends
  auto* camera = ClickManager::Get();
  if (level && camera && !purchases.tour.IsRunning()) purchases.tour = level->StartRoutine(Tour(*camera));
}
