#include <doctest/doctest.h>

#include "engine/animation/Figure.h"
#include "engine/content/Content.h"
#include "engine/objects/Scene.h"
#include "main/FirstGuests.h"
#include "stories/Player.h"

static int CountPeople(std::string_view doing) {
  std::vector<Figure*> people;
  Scene::Get().Root().CollectBelow(people);
  return int(
      std::ranges::count(people, doing, [](auto* person) { return person->GetAnimator().ClipName(); }));
}

TEST_CASE("there is life in every level") {
  struct Row {
    std::string level;
    bool hasChairs = true;
  };
  for (auto [level, hasChairs] :
       {Row{"ferry-canteen"}, Row{"pizza-mill"}, Row{"taco-terrace", false}, Row{"bamboo-garden"},
        Row{"hilltop-hotel"}, Row{"night-market"}, Row{"cake-days"}, Row{"treasure-pier", false}}) {
    CAPTURE(level);
    Player player;
    std::vector<LevelScene*> first;
    Scene::Get().Root().CollectBelow(first);
    first.front()->Owner().Destroy();
    auto& place = Scene::Get().Root().AddChild(level);
    auto& scene = place.Add<LevelScene>();
    scene.Show(Content::Get().Load<LevelPlan>("Levels/" + level + ".prefab"));
    place.Add<FirstGuests>().Begin(scene);
    int mostCooking = 0, mostSitting = 0;
    for (int second = 0; second < 30; ++second) {
      player.Wait(1, 0.1);
      mostCooking = std::max(mostCooking, CountPeople("cook"));
      mostSitting = std::max(mostSitting, CountPeople("sit"));
    }
    CHECK(mostCooking > 0);
    CHECK((mostSitting > 1) == hasChairs);
    player.Look("life-" + level);
  }
}
