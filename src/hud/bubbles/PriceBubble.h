// Money that lies or is carried somewhere: the price of a dish over its tray, tips below their coins.
#pragma once
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "game/base/Currency.h"
#include "hud/bubbles/BaseBubble.h"

class Tips;
struct Order;

class PriceBubble : public BaseBubble {
 public:
  static void Show(const Order& dish, SpriteRef icon = {});  // until it is sold; the icon is a coin
  static void Show(Tips& tips);

  void Init(SceneObject& thing, const Currency& value, bool showOnTop, bool needShowIcon,
            SpriteRef spriteOverride = {});
  void AddCurrency(double value);
  void SetPosition() override;

  Ref<Text> text;
  Ref<Element> moneyIcon;
  Ref<Picture> icon;
  FIELDS(text, moneyIcon, icon)

 private:
  void SetPrice(const Currency& price);
  void KeepApart();
  Currency _price;
};
