#include "events/progress/bubbles/ProgressEventChestBubble.h"

#include "events/progress/level/ProgressEventChestStageView.h"
#include "events/progress/windows/ShowRewards.h"
#include "game/base/Currency.h"
#include "game/events/progress/ProgressEventUserStorage.h"
#include "hud/bubbles/BubbleLayerController.h"

COMPONENT(ProgressEventChestBubble)

ProgressEventChestBubble* ProgressEventChestBubble::Show(ProgressEventChestStageView& stages) {
  auto* bubble = BubbleLayerController::Make<ProgressEventChestBubble>();
  if (!bubble) return nullptr;
  bubble->Follow(stages.Owner(), 0, stages.Top());
  bubble->flyingTextCanvasGroup->alpha = 0;
  ProgressEventUserStorage::Get().GetData().OnStageProgressAdded.Subscribe(
      bubble, [bubble](double before, double after) { bubble->OnStageProgressAdded(after - before); });
  return bubble;
}

void ProgressEventChestBubble::ShowPrizes(const std::vector<RewardRef>& won) {
  prizes->DestroyChildren();
  ShowRewards(won, prizeTile, *prizes);
  finished->SetActive(true);
}

// The next gain takes the place of one that still flies.
void ProgressEventChestBubble::OnStageProgressAdded(double gain) {
  flight.Stop();
  flyingText->SetText("+ " + Currency(CurrencyType::Soft, gain).ToString());
  auto& text = *flyingTextCanvasGroup;
  text.alpha = 1;
  flight = Tween(this)
               .Over(flyingDuration, Ease::Linear,
                     [this](float share) {
                       flyingTextCanvasGroup->ChangeLayout().shift.y = Mix(startHeight, desiredHeight, share);
                     })
               .At(delayBeforeAlphaDuration)
               .To(&text.alpha, 0, flyingDuration - delayBeforeAlphaDuration, Ease::Linear);
}
