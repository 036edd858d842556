#include "hud/HUD.h"

#include <algorithm>

#include "engine/ui/CentreOf.h"
#include "engine/ui/ScreenRoot.h"
#include "engine/ui/Templates.h"
#include "game/level/LevelHelper.h"
#include "hud/buttons/LockedButton.h"
#include "hud/buttons/LockedButtonController.h"
#include "level/LevelController.h"
#include "ui/WindowController.h"

COMPONENT(HUD)

Task<> HUD::CreateHudAsync() {
  if (Get()) co_return;
  co_await Templates::Get().Prepare("HUD");
  if (auto* hud = Templates::Get().Create<HUD>("HUD", ScreenRoot::Get())) hud->CanvasGroupAlpha(0);
}

void HUD::OnCreate() {
  WindowController::Get().SetLayer(*windowLayer);
  LevelController::Get().OnLevelChanged.Subscribe(this, [] { CurrencyWidget::ClearWithhold(); });
}

void HUD::EnableView() {
  CanvasGroupAlpha(1);
  canvasGroup->isTouchable = true;
}

void HUD::DisableView() {
  CanvasGroupAlpha(0);
  canvasGroup->isTouchable = false;
}

void HUD::SetPopupLayersActive(bool active) {
  popupLayer->SetActive(active);
  popupUpgradeLayer->SetActive(active);
}

// Flights

// The ring of pieces stays on the screen.
static Vector2 OnScreen(Vector2 place, float size) {
  const float ring = 230 * size;
  auto screen = ScreenRoot::Get().Size();
  return {std::clamp(place.x, ring, screen.x - ring), std::clamp(place.y, ring, screen.y - ring)};
}

// Coins that hardly count beside those that the player has come in a small ring.
static float SizeFor(CurrencyType type, double count) {
  constexpr float kLeast = .5f;
  double all = LevelHelper::Get().MyCurrencyProperty().Get().ToPower(0);
  if (type != CurrencyType::Soft || all <= count) return 1;
  return std::clamp(kLeast + 2 * float(count / all), kLeast, 1.f);
}

CurrencyTakeAnimation* HUD::MakeFlight(Vector2 startPosition, float size) {
  auto* flight = Templates::Get().Create<CurrencyTakeAnimation>(currencyTakeAnimation, Owner());
  if (!flight) return nullptr;
  auto& place = ElementOf(*flight);
  place.isTouchable = false;
  place.ChangeLayout().isAnchored = true;
  place.ChangeLayout().at = {};
  place.ChangeLayout().shift = ElementOf(*this).FromCanvas(OnScreen(startPosition, size));
  place.SetScale({size, size, 1});
  return flight;
}

void HUD::CreateCurrencyTakeAnimation(Vector2 startPosition, double elementCount, CurrencyType currencyType,
                                      std::function<void()> takeAnimationComplete, bool needWithhold) {
  auto* balance = HUDView::Get()->currencyWidgets->WidgetOf(currencyType);
  if (!balance) return;
  if (auto* flight = MakeFlight(startPosition, SizeFor(currencyType, elementCount))) {
    flight->Init(*balance, elementCount, needWithhold, std::move(takeAnimationComplete));
  }
}

void HUD::CreateCurrencyTakeAnimation(Vector2 startPosition, Vector2 endPosition, double elementCount,
                                      SpriteRef sprite, std::function<void()> takeAnimationComplete,
                                      CurrencyTakeAnimation::Way way) {
  if (auto* flight = MakeFlight(startPosition, way.size)) {
    flight->Init(std::move(sprite), elementCount, endPosition, std::move(takeAnimationComplete), way);
  }
}

void HUD::LetFlyTo(const Element* place, Vector2 startPosition, int count, SpriteRef icon) {
  if (!place || !place->IsActiveInTree()) return;
  CreateCurrencyTakeAnimation(startPosition, CentreOf(*place), count, std::move(icon), {});
}

void HUD::LetFlyTo(TutorialUnlockButtonType button, Vector2 startPosition, int count, SpriteRef icon) {
  auto& buttons = LockedButtonController::Get().GetButtons(button);
  auto* place = buttons.empty() ? nullptr : &ElementOf(*buttons.front());
  LetFlyTo(place, startPosition, count, std::move(icon));
}

void HUD::LetPassPointsFly(Vector2 startPosition, int count, SpriteRef icon) {
  LetFlyTo(HUDView::Get()->battlePassButton.Get(), startPosition, count, std::move(icon));
}
