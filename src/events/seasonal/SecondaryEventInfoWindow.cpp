#include "events/seasonal/SecondaryEventInfoWindow.h"

#include "app/Ticker.h"
#include "events/seasonal/SecondaryEventWindow.h"
#include "game/texts/ColorStorage.h"
#include "game/texts/Localization.h"
#include "modules/content_management/LocalContentTools.h"

COMPONENT(SecondaryEventInfoWindow)

using Utility::Translate;

Task<> SecondaryEventInfoWindow::ShowAsync(const SecondaryEventScheduleData& schedule,
                                           WindowPriority priority) {
  auto event = FillingEvent::Of(schedule);
  if (event) co_await Open(priority, [&](auto& window) { window.event = event; });
}

void SecondaryEventInfoWindow::PreInit() {
  GameWindow::PreInit();
  auto& data = event->Data();
  icon->SetSprite(LocalContentTools::Get().GetSpriteSync(this, data.infoImage));
  title->SetText(Translate(data.secondaryEventName));
  description->SetText(Translate(data.description));
  titleImage->tint = ColorStorage::Get().GetColorById(data.eventInfoTitleColorId);
  backgroundImage->tint = ColorStorage::Get().GetColorById(data.eventInfoBackgroundColorId);
  Ticker::OnTick().Subscribe(this, [this] { ShowTime(); });
  ShowTime();
}

void SecondaryEventInfoWindow::ShowTime() {
  constexpr int kTimeLeft = 1293;
  int left = event->SecondsToClaimEnd();
  if (left <= 0) return Hide();
  remainingTime->SetText(Translate(kTimeLeft, {Utility::GetLocalizeTime(left)}));
}

void SecondaryEventInfoWindow::OpenSecondaryEventWindow() {
  SecondaryEventWindow::ShowAsync(event->Schedule(), WindowPriority::FromClick).Forget();
  Hide();
}
