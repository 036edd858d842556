// A gift of the basket: takes it, shows when it comes back, and switches its reminder on and off.
#pragma once
#include "engine/ui/Bar.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

struct ThreeDaysRewardData;
struct ThreeDaysRewardUserData;

class ThreeDaysRewardRow : public Component {
 public:
  void Init(const ThreeDaysRewardData& data);

  // For its lesson.
  Element& GetTakeButtonTransform() const { return ElementOf(*takeButton); }
  void SetButtonsState(bool isInteractable);

  FIELDS(icon, title, timer, progress, takeButton, takeBack, activeSprite, restingSprite, pin, notifButton,
         cross, inactiveColor)
  OPERATIONS(OnTakeClick, OnNotifClick, OnRewardIconClick)

 private:
  void InitReward();
  void InitNotif();
  void InitCooldown();
  void OnTakeClick();
  void OnNotifClick();
  void OnRewardIconClick();
  ThreeDaysRewardUserData& Record() const;

  Ref<Picture> icon, takeBack, notifButton;
  Ref<Text> title, timer;
  Ref<Bar> progress;
  Ref<Button> takeButton;
  SpriteRef activeSprite, restingSprite;  // of the button to take it
  Ref<Element> pin, cross;
  Colour inactiveColor;  // of the bell
  const ThreeDaysRewardData* _data = nullptr;
};
