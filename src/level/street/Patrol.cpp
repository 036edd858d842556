#include "level/street/Patrol.h"

#include "engine/tasks/Loop.h"
#include "game/base/RandomHelper.h"
#include "level/people/GuestLook.h"
#include "level/street/TrafficLight.h"
#include "level/street/WeightedRandomizeIdleAnimation.h"

COMPONENT(Patrol)

static float Between(float least, float most) {
  return Mix(least, most, float(RandomHelper::Next(0, 100)) / 100);
}

void Patrol::Init(const LevelPlan::Street& described, LevelScene& shown, TrafficLight* light, float share) {
  round = described;
  scene = &shown;
  trafficLight = light;
  auto &first = round.points[0].at, &second = round.points[1].at;
  Appear({Mix(first.x, second.x, share), Mix(first.z, second.z, share)}, {});
  ComeAnew();
  Owner().Add<WeightedRandomizeIdleAnimation>().idles = round.idles;
  StartRoutine(PatrolRoute());
}

void Patrol::ComeAnew() {
  SetLook(GuestLook(RandomHelper::Next(kGuestLooks), scene->Plan().palette.guests));
  speed = Between(1.7f, 2.7f);
}

Routine<> Patrol::PatrolRoute() {
  std::vector<Spot> way;  // to the next point where something happens
  for (size_t next = 1;; next = NextAfter(next)) {
    auto& point = round.points[next];
    bool jumps = round.jump && next == 0;
    if (jumps) {
      Owner().SetPosition(LevelScene::ToWorld(point.at));
      ComeAnew();
    } else {
      way.push_back(point.at);
    }
    bool isLast = next + 1 == round.points.size();
    if (!isLast && point.wait.empty() && point.light.empty()) continue;
    if (!way.empty()) co_await WalkAlong(std::exchange(way, {}));
    if (point.light == "before") co_await WaitForLight();
    if (point.light == "after") trafficLight->UnregisterCrossWalker(Owner());
    if (!point.wait.empty()) co_await Stay(point);
  }
}

size_t Patrol::NextAfter(size_t point) const {
  size_t count = round.points.size();
  return round.random ? size_t(RandomHelper::Next(int(count))) : (point + 1) % count;
}

Routine<> Patrol::WaitForLight() {
  co_await Until([this] { return trafficLight->CurrentState() == TrafficLightState::PedestriansCanMove; });
  trafficLight->RegisterCrossWalker(Owner(), false);
}

Routine<> Patrol::Stay(const LevelPlan::Street::Point& point) {
  AtEnd rise([this, pose = point.pose] {
    if (!pose.empty()) GetAnimator().SetBool(pose, false);
  });
  if (point.pose.empty()) {
    co_await WalkAndFace(point.at);
  } else {
    GetAnimator().SetBool(point.pose, true);
    co_await StepTo(LevelScene::ToWorld(point.at), point.at.Facing());
  }
  co_await Seconds(Between(point.wait.front(), point.wait.back()));
}
