#include "ui/EventColours.h"

#include "game/restaurants/CityStorage.h"
#include "game/restaurants/EventScheduleController.h"
#include "game/restaurants/RunningLevel.h"
#include "game/texts/ColorStorage.h"

COMPONENT(BackgroundColorChanger)
COMPONENT(BaseAppearanceChanger)
COMPONENT(GlowColorChanger)

static const CityData* FindCity() {
  auto& events = EventScheduleController::Get();
  auto* event = events.CurrentEvent() ? events.CurrentEvent() : events.NextEvent();
  return event ? CityStorage::Get().GetObjectByID(event->cityNom) : nullptr;
}

void BackgroundColorChanger::OnCreate() {
  if (_forced || LevelIsInEventState::IsInEvent()) SetBackgroundColor(FindCity());
}
void BackgroundColorChanger::SetBackgroundColor(const CityData* city) {
  int id = city ? city->backgroundColorId : 0;
  background->tint =
      ColorStorage::Get().GetColorById(id ? id : ColorStorage::DEFAULT_WINDOW_BACKGROUND_COLOR_ID);
}

void BaseAppearanceChanger::OnCreate() {
  auto type = EEventType::Default;
  if (forced) {
    type = forcedType;
  } else if (LevelIsInEventState::IsInEvent()) {
    type = EventScheduleController::Get().CurrentEventType();
  }
  auto index = size_t(type) - size_t(EEventType::Default);
  if (backgroundImage && index < backgroundColors.size()) backgroundImage->tint = backgroundColors[index];
  if (tiledImage && index < tileSprites.size()) tiledImage->SetSprite(tileSprites[index]);
}

void GlowColorChanger::OnCreate() {
  auto* city = _forced || LevelIsInEventState::IsInEvent() ? FindCity() : nullptr;
  if (!city || city->glowColorId == 0) return;
  for (auto& glow : _glows) glow->tint = ColorStorage::Get().GetColorById(city->glowColorId);
}
