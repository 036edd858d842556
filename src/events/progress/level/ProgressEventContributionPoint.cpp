#include "events/progress/level/ProgressEventContributionPoint.h"

#include <algorithm>

#include "level/LevelScene.h"

COMPONENT(ProgressEventContributionPoint)
COMPONENT(ProgressEventContributionPointPosition)

void ProgressEventContributionPoint::Place(const LevelPlan::Treasure& described) {
  plan = described;
  for (auto& spot : plan.deliver) {
    auto& point = Owner().AddChild("point").Add<ProgressEventContributionPointPosition>();
    point.spot = spot;
    points.push_back(&point);
  }
}

ProgressEventContributionPointPosition* ProgressEventContributionPoint::GetOfferingPoint() const {
  if (points.empty()) return nullptr;
  auto free = std::ranges::find_if(points, [](auto& point) { return point->isFree; });
  return (free == points.end() ? points.front() : *free).Get();
}

Vector3 ProgressEventContributionPoint::Treasure() const {
  constexpr float kOpenChest = 1;
  return LevelScene::ToWorld(plan.at, kOpenChest);
}
