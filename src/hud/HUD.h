// What is seen over the running level, from its making at the start until the game ends: the layers with the
// bubbles, the view with balances and buttons, and the windows.
//
//   if (auto* hud = HUD::Get()) hud->CreateCurrencyTakeAnimation(place, 5, CurrencyType::Hard, {}, true);
//
// Places are points of the canvas, such as ScreenRoot::PointOver answers for one in the world.
#pragma once
#include "engine/objects/Scene.h"
#include "engine/tasks/Task.h"
#include "engine/ui/Element.h"
#include "game/money/CurrencyFlights.h"
#include "hud/CurrencyTakeAnimation.h"
#include "hud/HUDView.h"
#include "hud/bubbles/BubbleLayerController.h"
#include "level/LevelHud.h"
#include "modules/gameplay_components/TutorialUnlockButtonType.h"

class HUD : public Component, public Published<HUD>, public CurrencyFlights, public LevelHud {
 public:
  using Published<HUD>::Get;
  static Task<> CreateHudAsync();  // unseen until CanvasGroupAlpha is set
  void CanvasGroupAlpha(float alpha) { canvasGroup->alpha = alpha; }
  float CanvasGroupAlpha() const { return canvasGroup->alpha; }

  // Lets money that was given fly to its balance. Withheld, the balance shows it only when the first piece
  // lands. A currency whose balance doesn't show neither flies nor calls the action.
  void CreateCurrencyTakeAnimation(Vector2 startPosition, double elementCount, CurrencyType currencyType,
                                   std::function<void()> takeAnimationComplete, bool needWithhold);
  // Lets anything else fly.
  void CreateCurrencyTakeAnimation(Vector2 startPosition, Vector2 endPosition, double elementCount,
                                   SpriteRef sprite, std::function<void()> takeAnimationComplete,
                                   CurrencyTakeAnimation::Way way = {});
  void CreateCurrencyTakeAnimation(CurrencyType type, double count, Vector2 from) override {
    CreateCurrencyTakeAnimation(from, count, type, {}, true);
  }

  // To what the HUD keeps them in, if that shows.
  void LetFlyTo(const Element* place, Vector2 startPosition, int count, SpriteRef icon);
  void LetFlyTo(TutorialUnlockButtonType button, Vector2 startPosition, int count, SpriteRef icon);
  void LetPassPointsFly(Vector2 startPosition, int count, SpriteRef icon);

  // When levels change
  void EnableView() override;
  void DisableView() override;
  void SetPopupLayersActive(bool active) override;
  void ClearBubbles() override { BubbleLayerController::Get()->ClearBubbles(); }
  void DisposeView() override { HUDView::Get()->Dispose(); }
  Task<> UpdateView() override { return HUDView::UpdateView(); }
  void InitHudView() override { HUDView::Get()->InitHudView(); }

  void OnCreate() override;

  Ref<Element> canvasGroup, popupLayer, popupUpgradeLayer, windowLayer;
  std::string currencyTakeAnimation;  // the template
  FIELDS(canvasGroup, popupLayer, popupUpgradeLayer, windowLayer, currencyTakeAnimation)

 private:
  CurrencyTakeAnimation* MakeFlight(Vector2 startPosition, float size);
};
