#include "engine/ui/FollowsWorld.h"

#include "engine/base/Run.h"
#include "engine/tasks/Loop.h"
#include "engine/ui/ScreenRoot.h"

COMPONENT(FollowsWorld)

// After the frame's layout, when all sizes are known.
struct WorldFollowers {
  std::vector<FollowsWorld*> all;

  WorldFollowers() {
    Loop::On(Step::Layout, [this] {
      for (auto* one : all) one->Place();
    });
  }
};

void FollowsWorld::OnEnable() { Run::Get<WorldFollowers>().all.push_back(this); }
void FollowsWorld::OnDisable() { std::erase(Run::Get<WorldFollowers>().all, this); }

void FollowsWorld::Place() {
  auto& element = static_cast<Element&>(Owner());
  Vector2 there = ScreenRoot::Get().PointOver(target ? target->World() * point : point) + shift;
  if (auto* parent = element.ParentElement()) there = parent->FromCanvas(there);
  Vector2 way = there - element.Place() - element.Size() * pivot;
  element.SetPosition({way.x, way.y, 0});
}
