#include "events/seasonal/SecondaryEventGiftsWindow.h"

#include "engine/ui/Templates.h"
#include "events/seasonal/SecondaryEventRewardSlot.h"
#include "game/texts/Localization.h"

COMPONENT(SecondaryEventGiftsWindow)

using Utility::Translate;

Task<> SecondaryEventGiftsWindow::ShowAsync(const SecondaryEventScheduleData& schedule,
                                            WindowPriority priority) {
  auto event = FillingEvent::Of(schedule);
  if (event && event->HasAllPrizes()) co_await Open(priority, [&](auto& window) { window.event = event; });
}

void SecondaryEventGiftsWindow::PreInit() {
  ASecondaryEventWindow::PreInit();
  auto& data = event->Data();
  Templates::Get().Create(data.giftWindowHeaderPrefab, *headerContainer);
  currentLevelText->SetText(Translate(data.currentLevelTextLocalizationId));
  currentLevelValueText->SetText(std::to_string(event->Record().level));
  for (auto& gift : data.giftData) {
    auto* slot = Templates::Get().Create<SecondaryEventGiftRewardSlot>(giftSlotPrefab, *giftsGrid);
    if (!slot) return;
    slot->Init(*this, gift);
    gifts.push_back(slot);
  }
  Tick();
}

void SecondaryEventGiftsWindow::UpdateUI() {
  for (auto& gift : gifts) gift->UpdateUI();
}

void SecondaryEventGiftsWindow::Tick() {
  constexpr int kTimeLeft = 1293;
  timerText->SetText(Translate(kTimeLeft, {Utility::GetLocalizeTime(event->SecondsToClaimEnd())}));
}
