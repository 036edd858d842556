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
      for (size_t i = all.size(); i-- > 0;) {
        if (i < all.size()) all[i]->SetPosition();  // some go when they lose what they followed
      }
    });
  }
};

void FollowsWorld::OnEnable() { Run::Get<WorldFollowers>().all.push_back(this); }
void FollowsWorld::OnDisable() { std::erase(Run::Get<WorldFollowers>().all, this); }

void FollowsWorld::SetPosition() {
  auto& element = ElementOf(*this);
  Vector2 there = ScreenRoot::Get().PointOver(target ? target->World() * point : point) + shift;
  if (auto* parent = element.ParentElement()) there = parent->FromCanvas(there);
  element.PutAt(there - element.Size() * element.GetLayout().pivot);
}
