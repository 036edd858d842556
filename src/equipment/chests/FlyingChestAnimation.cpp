#include "equipment/chests/FlyingChestAnimation.h"

#include "engine/ui/CentreOf.h"
#include "equipment/chests/ChestWidget.h"
#include "hud/HUD.h"

void FlyingChestAnimation::Play(int chestId, Vector2 startPosition, Vector2 finalPosition, int count,
                                SpriteRef chestSprite) {
  auto* hud = HUD::Get();
  if (!hud) return;
  ChestsOfHud::Get().WithholdChest(chestId, count);
  auto& screen = static_cast<Element&>(hud->Owner());
  Vector2 middle = CentreOf(screen);
  auto land = [chestId, count] {
    if (auto* widget = ChestWidget::Get()) widget->AddChestAfterWithhold(chestId, count);
  };
  auto goOn = [=] {
    if (!HUD::Get()) return land();
    HUD::Get()->CreateCurrencyTakeAnimation(middle, finalPosition, 1, chestSprite, land, {.useAlternativeFly = true});
  };
  hud->CreateCurrencyTakeAnimation(startPosition, middle, 1, chestSprite, goOn,
                                   {.playShowAnim = "ShowAnim", .useAlternativeFly = true});
}
