// A button with a price. Its colour tells the currency, and grey that there is nothing to buy now.
#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "game/base/Currency.h"

class BuyForCurrencyButton : public Component {
 public:
  // Uses that the player has already are shown in place of the price.
  void Init(CurrencyType type, double currencyCount, int accumulatedCount = 0,
            SpriteRef accumulatedSprite = {});
  // Gems that are missing are no reason to be inactive once the shop is open: a tap leads there.
  void SetActiveState();
  void SetInactiveState(bool withGrayScale);  // grey, but still taking taps; or else closed
  void SetMaxState();                         // there is nothing more to buy

  Button& GetButton() const { return *btn; }
  bool IsInactive() const { return isInactive; }

  void OnCreate() override;

  Ref<Picture> button, currencyIcon;
  Ref<Text> count;
  Ref<Button> btn;
  SpriteRef defaultSprite, hardSprite;       // for coins, and for all else if that differs
  SpriteRef inactiveSprite, maxStateSprite;  // the grey one, and for the top if that differs
  FIELDS(button, currencyIcon, count, btn, defaultSprite, hardSprite, inactiveSprite, maxStateSprite)

 private:
  CurrencyType _type{};
  double _currencyCount = 0;
  int _accumulatedCount = 0;
  bool isInactive = false;
};
