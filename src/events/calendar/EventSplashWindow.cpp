#include "events/calendar/EventSplashWindow.h"

#include "game/restaurants/CityStorage.h"
#include "game/restaurants/EventScheduleController.h"
#include "game/texts/ColorStorage.h"
#include "game/texts/Localization.h"
#include "modules/content_management/LocalContentTools.h"

COMPONENT(EventSplashWindow)

void EventSplashWindow::PreInit() {
  GameWindow::PreInit();
  auto* city = EventScheduleController::Get().CurrentEventCityData();
  if (!city) return Hide();  // it ended while this window waited
  name->SetText(Utility::Translate(city->name));
  icon->SetSprite(LocalContentTools::Get().GetSpriteSync(this, city->bigIcon));
  _nameBackground->tint = ColorStorage::Get().GetColorById(city->nameBackgroundColorId);
  _buttonText->SetText(Utility::Translate(city->startButtonTextId));
}
