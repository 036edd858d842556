#pragma once
#include "equipment/relics/RelicCard.h"
#include "ui/GameWindow.h"

// One relic: what it does now, and what the next level adds. It opens over the window of all relics.
class CardShowWindow : public GameWindow<CardShowWindow> {
 public:
  static Task<> ShowAsync(WindowPriority priority, const RelicData& relic);

  WindowType windowType() const override { return WindowType::WindowMode; }
  void Hide() override;
  void OnBecomeTopWindowAgain() override;

  void OnBuyButtonClick();

  // For the tutorial
  const RelicData& Relic() const { return *_data; }
  Element& BuyButton() const { return ElementOf(*button); }

  FIELDS(title, fullDescription, description, value, card, button, buttonText, _pin, buyObject)
  OPERATIONS(OnBuyButtonClick)

 private:
  void PreInit() override;
  void Reinit();

  Ref<Text> title, fullDescription, description, value, buttonText;
  Ref<RelicCard> card;
  Ref<BuyForCurrencyButton> button;
  Ref<Element> _pin, buyObject;
  const RelicData* _data = nullptr;
};
