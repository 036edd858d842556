// Offers whose goods lie open: each thing of the kit has a card.
#pragma once
#include "game/prizes/ShopKitStorage.h"
#include "shop/offers/BaseOfferWindow.h"

class KitOfferWindow : public BaseOfferWindow {
 protected:
  const std::vector<ShopKitElement>& Kit() const;
  void InitSlots(const std::vector<Ref<Element>>& places);  // each holds a card
  void OnRewardAction() override;

 private:
  std::vector<Ref<Element>> slots;
};

class SpecialOfferWindow : public OfferWindow<SpecialOfferWindow, KitOfferWindow> {
 public:
  static constexpr const char* kKind = "SpecialOffer";

  FIELDS(icon, title, twoElementsGO, fourElementsGO, manyElementsGO, slotsForTwoElementContainer,
         slotsForFourElementContainer, slotsForManyElementContainer)

 private:
  void PreInit() override;
  void ShowLayout(Element& group, const std::vector<Ref<Element>>& places);

  Ref<Picture> icon;
  Ref<Text> title;
  Ref<Element> twoElementsGO, fourElementsGO, manyElementsGO;  // one shows, as many things as there are
  std::vector<Ref<Element>> slotsForTwoElementContainer, slotsForFourElementContainer,
      slotsForManyElementContainer;
};

class StarterPackOfferWindow : public OfferWindow<StarterPackOfferWindow, KitOfferWindow> {
 public:
  static constexpr const char* kKind = "StarterPack";

  FIELDS(slotContainers)

 private:
  void PreInit() override;

  std::vector<Ref<Element>> slotContainers;
};
