#include <doctest/doctest.h>

#include "engine/animation/Figure.h"
#include "game/clothes/EquipmentUserStorage.h"
#include "game/skins/StaffSkinsStorage.h"
#include "game/skins/StaffSkinsUserStorage.h"
#include "level/TestRestaurant.h"
#include "level/people/PlayerWorker.h"
#include "level/people/WorkerSpawner.h"

static uint32_t ColourOf(const Worker& worker, std::string_view slot) {
  auto& shown = worker.Owner().Find<Figure>()->Instance();
  auto& slots = shown.GetModel()->slots;
  auto found = std::ranges::find(slots, slot, &ModelSlot::name);
  REQUIRE(found != slots.end());
  return shown.PackedColour(int(found - slots.begin()));
}

TEST_CASE("cooks and waiters wear the colours of the place, or the uniform that the player has chosen") {
  TestRestaurant restaurant(2, false);
  auto& manager = *restaurant.manager;
  manager.SpawnWorker(WorkerSpawnerType::cook, true);
  manager.SpawnWorker(WorkerSpawnerType::waiter, true);
  auto& library = ModelLibrary::Get();
  auto place = PackColour(library.FindColour(manager.scene->Plan().palette.staff));
  std::vector<const Worker*> hired;
  for (auto& worker : manager.AllWorkers())
    if (worker.Get() != manager.GetPlayer()) hired.push_back(worker.Get());
  REQUIRE(hired.size() >= 2);
  auto players = ColourOf(*manager.GetPlayer(), "apron");
  for (auto* worker : hired) CHECK(ColourOf(*worker, "apron") == place);

  StaffSkinsUserStorage::Get().GetData().equippedId = 2;
  StaffSkinsStorage::Get().WindowClosed();
  for (auto* worker : hired) {
    CHECK(ColourOf(*worker, "apron") == PackColour(library.FindColour("white")));
    CHECK(ColourOf(*worker, "shirt") == PackColour(library.FindColour("sky")));
  }
  CHECK(ColourOf(*manager.GetPlayer(), "apron") == players);
}

TEST_CASE("the player's own figure wears the player's clothes") {
  TestRestaurant restaurant(1, false);
  auto& figure = *restaurant.manager->GetPlayer();
  auto VerticesOf = [&](std::string_view part) {
    auto& model = *figure.Owner().Find<Figure>()->Instance().GetModel();
    auto& mesh = model.parts[size_t(model.FindPart(part))].mesh;
    return mesh ? mesh->vertices.size() : 0;
  };
  constexpr int kStrawHat = 3, kCoat = 7, kSpoon = 8, kTeddyBear = 11;
  for (auto [garment, changed] : {std::pair{kStrawHat, "head"}, {kCoat, "body"}, {kSpoon, "handRight"}}) {
    CAPTURE(std::string(changed));
    std::map<std::string_view, size_t> before;
    for (auto* part : {"head", "body", "handRight"}) before[part] = VerticesOf(part);
    EquipmentUserStorage::Get().AddEquipment(garment).equiped = true;
    figure.UpdateWearable();
    for (auto& [part, vertices] : before) CHECK((VerticesOf(part) == vertices) == (part != changed));
  }
  EquipmentUserStorage::Get().AddEquipment(kTeddyBear).equiped = true;
  figure.UpdateWearable();  // such things aren't seen
  CHECK(VerticesOf("body") > 0);
}
