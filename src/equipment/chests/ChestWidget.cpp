#include "equipment/chests/ChestWidget.h"

#include "engine/content/Content.h"
#include "engine/ui/CentreOf.h"
#include "engine/ui/ScreenRoot.h"
#include "equipment/chests/ChestWindow.h"
#include "equipment/chests/FlyingChestAnimation.h"
#include "game/chests/ChestStorage.h"
#include "game/level/LevelHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/restaurants/EventScheduleController.h"
#include "game/restaurants/RunningLevel.h"
#include "level/LevelController.h"
#include "level/LevelNews.h"
#include "level/benches/Bench.h"

COMPONENT(ChestWidget)

// Chests of an event wait for the next time it is played.
static bool CanBeOpenedHere(const ChestData& chest) {
  auto played = EventScheduleController::Get().CurrentEventType();
  if (!LevelIsInEventState::IsInEvent()) return chest.eventType == EEventType::None;
  return chest.eventType == (played == EEventType::Default ? EEventType::None : played);
}

static void FlyFromBox(Bench& bench, int place) {
  auto* chest = LevelHelper::Get().GetBenchByTable(place);
  if (!chest) return;
  Vector3 box = LevelScene::ToWorld(bench.plan.places[size_t(place)].at);
  FlyingChestAnimation::Play(chest->id, 1, ScreenRoot::Get().PointOver(box),
                             Content::Get().Load<Sprite>(chest->icon));
}

void ChestWidget::OnCreate() {
  LevelNews::Get().benchBoxTouched.Subscribe(this, FlyFromBox);
  LevelController::Get().OnLevelChanged.Subscribe(this, [this] { _withhold.clear(); });
  LevelController::Get().OnLevelGameObjectLoaded.Subscribe(this, [this] { InitUI(); });
  PlayerUserStorage::Get().OnChestsChanged.Subscribe(this, [this] { InitUI(); });
  InitUI();
}

int ChestWidget::GetWithholdCount(int chestId) {
  auto found = _withhold.find(chestId);
  return found == _withhold.end() ? 0 : found->second;
}
int ChestWidget::GetOpenableCount(int chestId) {
  return PlayerUserStorage::Get().GetChestsInStockCount(chestId) - GetWithholdCount(chestId);
}

bool ChestWidget::HasChests() {
  return std::ranges::any_of(PlayerUserStorage::Get().GetChestsInStock(), [](auto& owned) {
    auto* chest = ChestStorage::Get().GetObjectByID(owned.id);
    return chest && CanBeOpenedHere(*chest);
  });
}

void ChestWidget::InitUI() {
  _coolest = nullptr;
  for (auto& owned : PlayerUserStorage::Get().GetChestsInStock()) {
    auto* chest = ChestStorage::Get().GetObjectByID(owned.id);
    if (!chest || GetOpenableCount(owned.id) <= 0 || !CanBeOpenedHere(*chest)) continue;
    if (!_coolest || chest->coolLevel > _coolest->coolLevel) _coolest = chest;
  }
  content->SetActive(_coolest);
  if (!_coolest) return;
  icon->SetSprite(_coolest->iconHud.empty() ? _coolest->icon : _coolest->iconHud);
  int count = GetOpenableCount(_coolest->id);
  counterGO->SetActive(count > 1);
  counter->SetText(std::to_string(count));
}

void ChestWidget::WithholdChest(int chestId, int count) {
  _withhold[chestId] += count;
  InitUI();
}
void ChestWidget::AddChestAfterWithhold(int chestId, int count) {
  auto found = _withhold.find(chestId);
  if (found == _withhold.end()) return;
  if ((found->second -= count) <= 0) _withhold.erase(found);
  InitUI();
}

void ChestWidget::SetAlpha(float alpha) {
  for (auto* part : {&icon->Owner(), &counter->Owner(), &_chestIdText->Owner(), &circleImage->Owner()})
    static_cast<Element*>(part)->alpha = alpha;
}

Vector2 ChestWidget::GetPosition() const { return CentreOf(ElementOf(*this)); }

void ChestWidget::OnClick() {
  if (_coolest) ChestWindow::Show({.chest = _coolest});
}
