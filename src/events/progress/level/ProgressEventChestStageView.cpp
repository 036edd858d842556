#include "events/progress/level/ProgressEventChestStageView.h"

#include <algorithm>

#include "engine/content/Content.h"
#include "engine/input/Touchable.h"
#include "engine/render/ModelReference.h"
#include "engine/tasks/Loop.h"
#include "events/progress/bubbles/ProgressEventChestBubble.h"
#include "events/progress/windows/ProgressEventStageWindow.h"
#include "game/base/RandomHelper.h"
#include "game/events/progress/ProgressEventStageController.h"
#include "game/events/progress/ProgressEventStorage.h"
#include "game/events/progress/ProgressEventUserStorage.h"
#include "game/rewards/SOStorages.h"
#include "hud/bubbles/BubbleLayerController.h"
#include "level/ClickManager.h"
#include "level/LevelController.h"
#include "level/PlayEffect.h"
#include "ui/WindowController.h"

COMPONENT(ProgressEventChestStageView)

static ProgressEventUserData& Track() { return ProgressEventUserStorage::Get().GetData(); }

void ProgressEventChestStageView::Place(LevelScene& shown) {
  scene = &shown;
  auto& plan = *scene->Plan().stages;
  auto& library = ModelLibrary::Get();
  shownStage = Track().Stage();
  wheel = &scene->PlaceFigure(library.Make(plan.wheel.model), plan.wheel.at, "animations/chestWheel.motion");
  leader = &scene->PlaceFigure(library.Make(plan.leader.model + ".crowd"), plan.leader.at);
  for (size_t i = 0; i < plan.heaps.size(); ++i) {
    auto& heap = scene->Place("goldHeap", plan.heaps[i]);
    heap.SetPosition(LevelScene::ToWorld(plan.heaps[i], HeightOf(i, shownStage)));
    heap.SetScale(Vector3{1, 1, 1} * plan.sizes[i]);
    heaps.push_back(&heap);
  }
  chest = &PutChest("current", shownStage);
  if (Track().StageProgress() > 0 || ProgressEventStageController::IsComplete()) OpenChest();
  Track().OnStageProgressAdded.Subscribe(this, [this](double, double) { OpenChest(); });
  Touchable::Of(wheel->Owner()).clicked.Subscribe(this, [](const Touch&) {
    ProgressEventStageWindow::ShowAsync(WindowPriority::FromClick).Forget();
  });
  bubble = ProgressEventChestBubble::Show(*this);
  StartRoutine(ShowStages());
}

Vector3 ProgressEventChestStageView::ScrollFinalPoint() const {
  return LevelScene::ToWorld(scene->Plan().treasure->camera);
}
Vector3 ProgressEventChestStageView::Top() const {
  constexpr float kChest = 1.6f;
  return LevelScene::ToWorld(scene->Plan().treasure->at, kChest);
}

Figure& ProgressEventChestStageView::PutChest(std::string_view side, int stage) {
  auto& look = SOStorages::Get()->progressEventChestViewStorage.GetViewByStage(stage);
  auto& place = wheel->ObjectAt(side);
  place.DestroyChildren();
  auto& object = place.AddChild("chest");
  object.SetScale(Vector3{1, 1, 1} * look.scaleCoef);
  auto& shown = object.Add<Figure>();
  if (auto model = Content::Get().Load<ModelReference>(look.view))
    shown.Show(model->Make(ModelLibrary::Get()));
  shown.Use(Content::Get().Load<AnimatorPlan>("animations/chest.motion"));
  return shown;
}

void ProgressEventChestStageView::OpenChest() {
  if (shownStage == Track().Stage() && !std::exchange(isOpen, true))
    chest->GetAnimator().SetTrigger("IsGold");
}

void ProgressEventChestStageView::CheerForGoods() {
  if (Time::Now() < lastCheer + kCheerPause) return;
  lastCheer = Time::Now();
  leader->GetAnimator().SetTrigger(RandomHelper::IsChanceTriggered(50) ? "IsHappy1" : "IsHappy2");
}

// Stages that end behind a window are shown once it is closed, one after the other.
Routine<> ProgressEventChestStageView::ShowStages() {
  for (;;) {
    co_await Until(
        [this] { return Track().Stage() > shownStage && !WindowController::Get().AnyWindowIsOpened(); });
    int finishedStage = shownStage;
    {
      AtEnd enable([] { LevelController::Get().EnableView(); });
      LevelController::Get().DisableView();
      if (auto* bubbles = BubbleLayerController::Get()) bubbles->HideBenchUpgradeBubble();
      co_await ClickManager::Get()->ShowPlace(ScrollFinalPoint());
      while (Track().Stage() > shownStage) co_await AnimateStage(shownStage + 1);
    }
    ShowPrizes(finishedStage);
    if (ProgressEventStageController::IsComplete())
      ProgressEventStageWindow::ShowAsync(WindowPriority::FromClick).Forget();
  }
}

// Of the stages that are done since then.
void ProgressEventChestStageView::ShowPrizes(int fromStage) {
  std::vector<RewardRef> won;
  for (auto& stage : ProgressEventStorage::Get().GetPlayed().stages) {
    if (stage.stage >= fromStage && stage.stage < shownStage) won.push_back(stage.rewards.GetSingleReward());
  }
  if (bubble) bubble->ShowPrizes(won);
}

Routine<> ProgressEventChestStageView::AnimateStage(int stage) {
  PutChest("next", stage);
  auto& animator = wheel->GetAnimator();
  bool hasTurned = false;
  auto turned = animator.stateEnded.Subscribe([&](std::string_view) { hasTurned = true; });
  animator.SetTrigger("IsRotate");
  leader->GetAnimator().SetTrigger("IsNextStage");
  RaiseHeaps(stage);
  co_await Until([&] { return hasTurned; });
  wheel->ObjectAt("next").DestroyChildren();
  animator.SetEnabled(false);  // it lies as before
  animator.SetEnabled(true);
  shownStage = stage;
  isOpen = false;
  chest = &PutChest("current", stage);
  if (ProgressEventStageController::IsComplete()) OpenChest();
}

float ProgressEventChestStageView::HeightOf(size_t heap, int stage) const {
  auto& heights = scene->Plan().stages->heights;
  return heights[std::min(size_t(stage), heights.size()) - 1][heap];
}

void ProgressEventChestStageView::RaiseHeaps(int stage) {
  constexpr float kAfterChest = 0.4f, kApart = 0.25f, kSeconds = 1.2f;
  float delay = kAfterChest;
  for (size_t i = 0; i < heaps.size(); ++i) {
    float height = HeightOf(i, stage);
    if (std::abs(height - HeightOf(i, stage - 1)) < 0.001f) continue;
    auto& heap = *heaps[i];
    auto& spot = scene->Plan().stages->heaps[i];
    Tween(this)
        .Wait(delay)
        .Call([this, spot] {
          for (auto* effect : {"goldDebris", "goldFog"})
            PlayEffect(effect, scene->Owner(), LevelScene::ToWorld(spot));
        })
        .Move(heap, LevelScene::ToWorld(spot, height), kSeconds, Ease::Linear);
    delay += kApart;
  }
}
