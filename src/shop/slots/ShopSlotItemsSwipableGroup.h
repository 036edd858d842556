// Several slots in the place of one, a page each. They go round by themselves, and a finger turns them too.
#pragma once
#include "engine/ui/ScrollView.h"
#include "shop/slots/ShopSlotItem.h"

class ShopSlotItemsSwipableGroup : public Component, public IShopSlotView {
 public:
  // Its pages are those elements of the slot that are on sale.
  void Init(const ShopSlotData& slotData, IShopSlotProxy& shopSlotProxy) override;
  ShopSlotItem* ActiveSlotItem() const;  // null without pages

  static float SnapToPage(float offset, float pageWidth);

  void OnCreate() override;
  void OnLateFrame() override;

  FIELDS(ScrollRect, SlotsContainer, elementsButtonsContainer, elementButtonPrefab, selectedSprite,
         deSelectedSprite, ItemsWidth)

 private:
  struct Page {
    const ShopSlotData* slot;
    Ref<Element> row;
  };
  void AddPage(const ShopSlotData& slot, IShopSlotProxy& shopSlotProxy);
  void EndDrag(const Touch& touch);
  void Turn(float offset, float seconds);
  void PlacePages();
  void ShowDots();
  bool CanScroll() const { return pages.size() > 1; }
  size_t ActivePage() const;

  Ref<ScrollView> ScrollRect;
  Ref<Element> SlotsContainer, elementsButtonsContainer;
  Ref<Picture> elementButtonPrefab;  // the first dot
  SpriteRef selectedSprite, deSelectedSprite;
  float ItemsWidth = 0;  // from one page to the next

  std::vector<Page> pages;
  std::vector<Ref<Picture>> dots;
  double stillSince = 0, dragBegan = 0;
  float dragStart = 0;
};
