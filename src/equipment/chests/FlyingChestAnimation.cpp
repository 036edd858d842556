#include "equipment/chests/FlyingChestAnimation.h"

#include "engine/ui/CentreOf.h"
#include "equipment/chests/ChestWidget.h"
#include "game/chests/ChestsOfHud.h"
#include "hud/HUD.h"

void FlyingChestAnimation::Play(int chestId, int count, Vector2 startPosition, SpriteRef chestSprite) {
  Ref<HUD> hud = HUD::Get();
  auto land = [=] { ChestsOfHud::Get().AddChestAfterWithhold(chestId, count); };
  if (!hud) return land();
  Vector2 middle = CentreOf(ElementOf(*hud));
  auto goOn = [=] {
    auto* chests = ChestWidget::Get();
    if (!hud || hud->Owner().IsBeingDestroyed() || !chests) return land();
    hud->CreateCurrencyTakeAnimation(middle, chests->GetPosition(), 1, chestSprite, land,
                                     {.useAlternativeFly = true});
  };
  hud->CreateCurrencyTakeAnimation(startPosition, middle, 1, chestSprite, goOn,
                                   {.playShowAnim = "ShowAnim", .useAlternativeFly = true});
}
