// A chest that is free once a day, and three more for a video each, with a rest after each of these.
#pragma once
#include "engine/tasks/Task.h"
#include "equipment/chests/FreeChestWidget.h"
#include "shop/slots/ShopSlotItem.h"

enum class FreeChestAdButtonState : uint8_t { FreeState, AdState, SmallCooldownState, BigCooldownState };

namespace FreeChests {

FreeChestAdButtonState GetState(const ShopSlotData& slot);
int GetAdsLeft();  // today
bool IsResting(const ShopSlotData& slot);
// A video that began yesterday leaves today's free one.
void Take(const ShopSlotData& slot, bool isForVideo);

}  // namespace FreeChests

class FreeChestAdButton : public Component {
 public:
  void Show(const ShopSlotData& slot);
  Task<> OnClick();

  FIELDS(back, freeState, adState, bigTimer, adIsUnAvaliable, adImg, adCounter, adSprite, ticketSprite,
         noAdSprite, activeSprite, restingSprite)
  OPERATIONS(OnClick)

 private:
  SpriteRef ChooseAdIcon() const;

  Ref<Picture> back, adImg;
  Ref<Element> freeState, adState, adIsUnAvaliable;  // one shows, or the time until tomorrow
  Ref<Text> bigTimer, adCounter;
  SpriteRef adSprite, ticketSprite, noAdSprite;  // how it is paid
  SpriteRef activeSprite, restingSprite;
  const ShopSlotData* _slot = nullptr;
  bool isWatching = false;
};

class FreeChestSlotItem : public ShopSlotItem {
 public:
  bool SlotForFreeChest() const override { return true; }
  FIELDS(widget, button, activeColor, inactiveColor)

 private:
  void ShowContent() override;
  void Tick() override;

  Ref<FreeChestWidget> widget;
  Ref<FreeChestAdButton> button;
  Colour activeColor, inactiveColor;
};
