// Shows one thing that the shop sells: what it is, for how much, how many are left and for how long. Its
// template presses OnClickSlot for what there is to know about it, and OnClickBuySlot on its price. Parts
// that a kind of slot doesn't have are `none` there.
#pragma once
#include "game/base/Currency.h"
#include "game/prizes/ShopKitStorage.h"
#include "game/shop/ShopSlotDataStorage.h"
#include "shop/slots/IShopSlotProxy.h"
#include "shop/slots/ShopBuyButton.h"

struct ShopSlotUserData;

class ShopSlotItem : public Component, public IShopSlotView {
 public:
  void Init(const ShopSlotData& slotData, IShopSlotProxy& shopSlotProxy) override;
  const ShopSlotData* SlotData() const { return _slotData; }
  Element& TutorialRect() const { return *tutorialRect; }
  virtual bool SlotForFreeChest() const { return false; }

  void OnClickSlot();
  void OnClickBuySlot();

  // Now and then a slot catches the eye.
  bool IsSaleActive() const { return _slotData && _slotData->rewardFakeCount > 1; }
  void PlayShinyAnimation();
  void PlaySaleShinyAnimation();
  void DisableShiny();

  void OnCreate() override;
  void OnEnable() override;

  SHARED_FIELDS(Component, tutorialRect, title, description, icon, background, innerBackground, count,
                fakeCountGO, fakeCount, newCount, fakeIcon, limitCount, accumulative, accumulativeCount,
                lifeTimeBack, lifeTime, sticker, multiplier, saleShinySticker, shine, buyButton)
  SHARED_OPERATIONS(Component, OnClickSlot, OnClickBuySlot, DisableShiny)

 protected:
  struct ColourIds {
    int text = 0, back = 0, cage = 0;
  };
  virtual ColourIds ColoursOfKind() const;  // those of the tab that sells it
  virtual void ShowContent();
  virtual std::string TitleText() const;
  virtual bool ExistLimit() const { return _slotData->purchaseLimit > 0; }
  virtual void Tick();            // at once, and every second
  virtual void OnRewardAction();  // it was bought

  ShopSlotUserData& Record() const;
  const ShopKitData* Kit() const;  // null for other things
  const ShopKitElement* FindInKit(KitElementType type) const;
  void Fly(CurrencyType type, double amount, const Element& from) const;

  const ShopSlotData* _slotData = nullptr;
  IShopSlotProxy* _shopProxy = nullptr;  // it stands in it

  Ref<Element> tutorialRect;
  Ref<Text> title, description;
  Ref<Picture> icon, background, innerBackground;
  Ref<Text> count;
  Ref<Element> fakeCountGO;  // before, and now
  Ref<Text> fakeCount, newCount;
  Ref<Picture> fakeIcon;
  Ref<Text> limitCount;
  Ref<Element> accumulative;
  Ref<Text> accumulativeCount;
  Ref<Picture> lifeTimeBack;
  Ref<Text> lifeTime;
  Ref<Picture> sticker;  // of a sale
  Ref<Text> multiplier;
  Ref<Element> saleShinySticker, shine;
  Ref<ShopBuyButton> buyButton;

 private:
  void ShowColours();
  void ShowCount();
  void ShowSticker();
  void ShowLimits();
  void ShowPrice();
  void FlyFromCentre(CurrencyType type) const;
  Routine<> TickEverySecond();
};
