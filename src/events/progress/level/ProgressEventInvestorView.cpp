#include "events/progress/level/ProgressEventInvestorView.h"

#include "engine/input/Touchable.h"
#include "engine/tasks/Loop.h"
#include "events/progress/bubbles/ProgressEventInvestorBubble.h"
#include "events/progress/windows/ProgressEventInvestorWindow.h"
#include "game/events/progress/ProgressEventInvestorController.h"
#include "level/PlayEffect.h"
#include "level/benches/Bench.h"

COMPONENT(ProgressEventInvestorView)

namespace Investor = ProgressEventInvestorController;

void ProgressEventInvestorView::Place(LevelScene& shown, Bench* secondStation) {
  scene = &shown;
  station = secondStation;
  StartRoutine(Come());
}

Vector3 ProgressEventInvestorView::Head() const {
  constexpr float kHeight = 1.4f;
  return LevelScene::ToWorld(scene->Plan().stages->investor.at, kHeight);
}

Routine<> ProgressEventInvestorView::Come() {
  bool isNew = Investor::GetRecord().Level() <= 0;
  if (isNew) {
    co_await Until([this] { return station && station->Lvl() >= kComesAtLevel; });
    Investor::Arrive();
  }
  auto& plan = scene->Plan().stages->investor;
  figure = &scene->PlaceFigure(ModelLibrary::Get().Make(plan.model + ".crowd"), plan.at);
  if (isNew) PlayEffect("sparkles", figure->Owner());
  Touchable::Of(figure->Owner()).clicked.Subscribe(this, [this](const Touch&) { OnInvestorClicked(); });
  ProgressEventInvestorBubble::Show(*this);
}

void ProgressEventInvestorView::OnInvestorClicked() {
  figure->GetAnimator().SetTrigger("Tap");
  if (Investor::IsRewardAvailable())
    ProgressEventInvestorWindow::ShowAsync(WindowPriority::FromClick).Forget();
}
