#include "hud/PointerController.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/base/Lists.h"
#include "engine/ui/CentreOf.h"
#include "engine/ui/ScreenRoot.h"
#include "level/ClickManager.h"

COMPONENT(PointerController)

void PointerController::RegisterTracker(PointerTracker& tracker) {
  if (!Contains(trackers, Ref(&tracker))) trackers.push_back(&tracker);
}
void PointerController::UnregisterTracker(PointerTracker& tracker) { std::erase(trackers, Ref(&tracker)); }

PointerTracker* PointerController::FindTracker() {
  std::erase_if(trackers, [](auto& tracker) { return !tracker; });
  auto found = std::ranges::max_element(trackers, {}, [](auto& tracker) { return tracker->Weight(); });
  return found == trackers.end() ? nullptr : found->Get();
}

void PointerController::SetPosition() {
  auto* tracker = FindTracker();
  Vector2 target = tracker ? CentreOf(ElementOf(*tracker)) : Vector2();
  bool isOutOfSight = tracker && (target.y <= 0 || target.y >= ScreenRoot::Get().Size().y);
  pointerView->SetActive(isOutOfSight);
  if (!isOutOfSight) return;
  if (std::exchange(shown, tracker) != tracker) img->SetSprite(tracker->Icon());
  PointTo(target);
}

// From the screen's middle, on the way to it.
void PointerController::PointTo(Vector2 target) {
  Vector2 middle = CentreOf(ElementOf(*this)), way = target - middle;
  float height = CentreOf(target.y > middle.y ? *bottomPoint : *topPoint).y;
  Vector2 there = middle + way * ((height - middle.y) / way.y);
  pointerView->PutAt(pointerView->ParentElement()->FromCanvas(there) - pointerView->Size() * .5f);
  float turn = std::atan2(-way.x, way.y) * 180 / std::numbers::pi_v<float>;
  arrow->SetTurn(Quaternion::About({0, 0, 1}, turn));  // at rest it points down
}

void PointerController::Click() {
  if (shown) ClickManager::Get()->TryMoveCameraToObject(shown->MovingClickPoint());
}
