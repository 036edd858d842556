// A small tile for one thing of a kit: what it is, how many, and for clothes their place and grade.
#pragma once
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"

struct ShopKitElement;

class ShopKitSlotElement : public Component {
 public:
  Event<> OnClick;

  void Init(const ShopKitElement& element);
  void ShowMoney(double money);  // that skipped time brings
  void HideMoney();
  void Tint(Colour ofCage, Colour ofBack = {}, Colour ofCount = {});
  void Click() { OnClick.Raise(); }

  FIELDS(cage, back, icon, leftCornerGO, rightCornerGO, leftCorner, rightCorner, slotIndexImage, gradeText,
         lvlCountText, moneyGO, moneyText, countsOneChest)
  OPERATIONS(Click)

 private:
  std::string CountOf(const ShopKitElement& element) const;
  void ShowClothes(const ShopKitElement& element);

  Ref<Picture> cage, back, icon, leftCorner, rightCorner, slotIndexImage;
  Ref<Element> leftCornerGO, rightCornerGO, moneyGO;
  Ref<Text> gradeText, lvlCountText, moneyText;
  bool countsOneChest = false;
};
