// The HUD's buttons for what is on offer, the best first.
#pragma once
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"

struct ShopOfferData;

class OfferButton : public Component {
 public:
  void Init(const ShopOfferData& data, bool withPin);
  void Click();

  FIELDS(icon, _name, _pin)
  OPERATIONS(Click)

 private:
  Ref<Picture> icon;
  Ref<Text> _name;
  Ref<Element> _pin;
  const ShopOfferData* _data = nullptr;
};

class HudOfferWidget : public Component {
 public:
  void OnCreate() override;

  FIELDS(offerButtonTemplate, placeHolder)

 private:
  void InitButtons();

  std::string offerButtonTemplate;
  Ref<Element> placeHolder;
};
