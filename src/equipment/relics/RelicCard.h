// A relic: closed, with its level, or as strong as it gets. A tap tells more of it.
#pragma once
#include "engine/animation/Animator.h"
#include "game/relics/RelicStorage.h"
#include "hud/buttons/BuyForCurrencyButton.h"

class RelicCard : public Component {
 public:
  void Init(const RelicData& relic);
  void Reinit();                             // its level or the player's gems have changed
  void EnableShowPin() { _showPin = true; }  // among the others, where it tells that it can be bought
  const RelicData& Data() const { return *_data; }

  void SetOpenStateAnimation() { animator->SetTrigger("Cl_to_Op"); }
  void SetUpgradeStateAnimation() { animator->SetTrigger("Card_upgrade"); }
  void SetMaxStateAnimation() { animator->SetTrigger("Op_to_MaxLvl"); }

  void OpenCardShowWindow();

  FIELDS(closedState, lvlState, maxLvlState, closedStateImage, lvlStateImage, maxLvlStateImage, levelText,
         levelTextMaxLvl, animator, _pinAnimator, buyButton, _buyButtonPin)
  OPERATIONS(OpenCardShowWindow)

 private:
  void ShowPrice();
  void SetPin();

  Ref<Element> closedState, lvlState, maxLvlState;
  Ref<Picture> closedStateImage, lvlStateImage, maxLvlStateImage;
  Ref<Text> levelText, levelTextMaxLvl;
  Ref<Animator> animator;
  Ref<Element> _pinAnimator, _buyButtonPin;
  Ref<BuyForCurrencyButton> buyButton;

  const RelicData* _data = nullptr;
  bool _showPin = false;
};
