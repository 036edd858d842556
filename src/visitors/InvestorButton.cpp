#include "visitors/InvestorButton.h"

#include "level/LevelNews.h"
#include "level/visitors/InvestorSpawner.h"
#include "visitors/InvestorWindow.h"

COMPONENT(InvestorButton)

void InvestorButton::OnCreate() {
  LevelNews::Get().visitorTimesChanged.Subscribe(this, [this] { Refresh(); });
  Refresh();
}

void InvestorButton::Refresh() {
  auto* spawner = InvestorSpawner::Get();
  if (auto offer = spawner ? spawner->Offer() : std::nullopt) {
    _hudAdButton->Show(*offer, *_adWaitFillRing, true);
  } else {
    _hudAdButton->Hide();
  }
}

void InvestorButton::OnClick() { InvestorWindow::ShowAsync(WindowPriority::FromClick).Forget(); }
