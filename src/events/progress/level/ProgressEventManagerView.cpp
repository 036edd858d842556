#include "events/progress/level/ProgressEventManagerView.h"

#include <algorithm>

#include <fmt/format.h>

#include "engine/content/Content.h"
#include "engine/input/Touchable.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/render/ModelReference.h"
#include "engine/tasks/Loop.h"
#include "events/progress/bubbles/ProgressEventManagerBubble.h"
#include "events/progress/level/BenchProgressEvent.h"
#include "events/progress/windows/ProgressEventManagerWindow.h"
#include "game/events/progress/MainProgressEventManagerController.h"
#include "hud/bubbles/BubbleLayerController.h"
#include "level/ClickManager.h"
#include "level/PlayEffect.h"
#include "ui/WindowController.h"

COMPONENT(ProgressEventManagerView)

namespace Managers = MainProgressEventManagerController;

void ProgressEventManagerView::Place(LevelScene& shown, int manager, const Spot& at,
                                     BenchProgressEvent* runs) {
  scene = &shown;
  id = manager;
  spot = at;
  station = runs;
  StartRoutine(Work());
}

Vector3 ProgressEventManagerView::Head() const {
  constexpr float kHeight = 1.3f;
  return LevelScene::ToWorld(spot, kHeight);
}

Routine<> ProgressEventManagerView::Work() {
  auto isHired = [this] { return Managers::GetManagerLevel(id) > 0; };
  bool isNew = !isHired();
  co_await Until(isHired);
  Appear();
  if (isNew) {
    PlayEffect("sparkles", figure->Owner());
    StartRoutine(ShowToPlayer());
  }
  co_await Until([this] { return !station || station->isOpened(); });
  figure->GetAnimator().SetBool("InstalledState", true);
  ProgressEventManagerBubble::Show(*this);
  for (;; co_await Seconds(1)) Managers::Produce(id);
}

void ProgressEventManagerView::Appear() {
  auto look = Content::Get().Load<ModelReference>(fmt::format("Managers/manager-{}.prefab", id));
  auto model = look ? look->Make(ModelLibrary::Get()) : ModelLibrary::Get().Make("manager.crowd");
  figure = &scene->PlaceFigure(std::move(model), spot);
  figure->Owner().Add<NavigationAgent>();  // people go round him
  Touchable::Of(figure->Owner()).clicked.Subscribe(this, [this](const Touch&) {
    ProgressEventManagerWindow::ShowAsync(id, false, WindowPriority::FromClick).Forget();
  });
}

// The first one who helps all stations stands where the player may not look.
static bool IsFirstHelper(int id) {
  using enum EProgressEventManagerType;
  auto isHiredToo = [id](int other) { return other != id && Managers::GetManagerLevel(other) > 0; };
  return ProgressEventManagerStorage::Get().GetById(id).type >= Acceleration &&
         std::ranges::none_of(Managers::GetManagersByType(Acceleration), isHiredToo) &&
         std::ranges::none_of(Managers::GetManagersByType(Income), isHiredToo);
}

Routine<> ProgressEventManagerView::ShowToPlayer() {
  if (!IsFirstHelper(id)) co_return;
  co_await Until([] { return !WindowController::Get().AnyWindowIsOpened(); });
  if (auto* bubbles = BubbleLayerController::Get()) bubbles->HideBenchUpgradeBubble();
  ClickManager::Get()->TryMoveCameraToObject(LevelScene::ToWorld(spot));
}
