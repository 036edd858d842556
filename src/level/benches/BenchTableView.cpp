#include "level/benches/BenchTableView.h"

#include "engine/input/Touchable.h"
#include "engine/render/Collider.h"
#include "level/LevelNews.h"
#include "level/SpawnedBox.h"
#include "level/benches/Bench.h"

COMPONENT(BenchTableView)

void BenchTableView::Show(Bench& of, const LevelPlan::CookingPlace& described, LevelScene& shownIn) {
  bench = &of;
  place = described;
  scene = &shownIn;
  Change(place.closed);
}

SpawnedBox& BenchTableView::SetBoxState() {
  shown->Destroy();
  box = &SpawnedBox::Place(scene->Owner(), place.at,
                           ModelLibrary::Get().Make("arrivingCrate", {{"box", bench->plan.tint}}));
  return *box;
}

// A crate that opens goes by itself.
void BenchTableView::SetOpenedState() {
  if (box && !box->IsInAnim()) box->Owner().Destroy();
  Change(place.open);
}

void BenchTableView::Change(const std::string& model) {
  if (shown) shown->Destroy();
  if (model == "none") return;
  shown = &scene->Place(model, place.at, {{"tint", bench->plan.tint}});
  shown->Add<Collider>();
  Touchable::Of(*shown).clicked.Subscribe(
      this, [this](const Touch&) { LevelNews::Get().benchClicked.Raise(*bench); });
}
