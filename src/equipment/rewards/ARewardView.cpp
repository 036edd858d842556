#include "equipment/rewards/ARewardView.h"

#include "app/InfoController.h"
#include "engine/ui/Look.h"

void ARewardView::Init(RewardRef newReward) {
  reward = std::move(newReward);
  for (auto& state : states) state->SetActive(false);
  SetView();
}

void ARewardView::InitBackground(Colour outline, Colour background) {
  if (outlineImage) outlineImage->tint = outline;
  if (innerBackgroundImage) innerBackgroundImage->tint = background;
}

void ARewardView::InitCount(const std::string& count) {
  if (!countText) return;
  countText->Owner().SetActive(!count.empty());
  countText->SetText(count);
}

void ARewardView::InitTextMaterial(const std::string& name) {
  auto* style = Look::Get().FindText(name);
  if (!style || !countText) return;
  auto sized = *style;
  sized.size = countText->GetStyle().size;
  countText->SetStyle(sized);
}

void ARewardView::ShowInfo() { InfoController::Show(reward.get()); }
