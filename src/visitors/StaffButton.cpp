#include "visitors/StaffButton.h"

#include "level/LevelNews.h"
#include "level/visitors/StaffSpawner.h"
#include "visitors/StaffWindow.h"

COMPONENT(StaffButton)

void StaffButton::OnCreate() {
  LevelNews::Get().visitorTimesChanged.Subscribe(this, [this] { Refresh(); });
  Refresh();
}

bool StaffButton::IsShowingAdState() const {
  auto* spawner = StaffSpawner::Get();
  return spawner && spawner->Offer();
}

void StaffButton::Refresh() {
  bool isOffer = IsShowingAdState();
  _adIcon->SetActive(isOffer);
  _adWaitFillRing->Owner().SetActive(isOffer);
  _workingFillRing->Owner().SetActive(!isOffer);
  auto* spawner = StaffSpawner::Get();
  if (isOffer) {
    _hudAdButton->Show(*spawner->Offer(), *_adWaitFillRing, true);
  } else if (spawner && spawner->Work()) {
    _hudAdButton->Show(*spawner->Work(), *_workingFillRing, false);
  } else {
    _hudAdButton->Hide();
  }
}

void StaffButton::OnClick() {
  if (IsShowingAdState()) StaffWindow::ShowAsync(WindowPriority::FromClick).Forget();
}
