// The week of the login calendar: takes today's gift, with all that were forgotten, and the same again for a
// video.
#pragma once
#include "advertising/AdButton.h"
#include "days/MarathonCard.h"
#include "ui/GameWindow.h"

class MarathonWindow : public GameWindow<MarathonWindow> {
 public:
  static Task<> ShowAsync(WindowPriority priority) { co_await Open(priority); }
  static void TryOpenIfRewardAvailable();  // when the game has started

  WindowType windowType() const override { return WindowType::WindowMode; }
  void OnHide() override;

  // For its lesson.
  Element& ReceiveButtonRect() const { return *takeGO; }
  Element& AdButtonRect() const { return *adButtonGO; }

  FIELDS(cards, calendar, calendarSprites, calendarTextColors, dayNom, takeGO, adButtonGO, adButton, timerGO,
         timer, timerAd, timerAdSkip)
  OPERATIONS(Reward)

 private:
  void PreInit() override;
  void UpdateView();
  void InitTimer();
  void Reward();
  void RewardX2(int dayNom);
  void ShowGifts(std::vector<MarathonGift> gifts);
  Routine<> ShowGift(MarathonGift gift, int turn);

  std::vector<Ref<MarathonCard>> cards;
  Ref<Picture> calendar;
  std::vector<SpriteRef> calendarSprites;  // for each day of the week, as the colours
  std::vector<Colour> calendarTextColors;
  Ref<Text> dayNom, timer, timerAd, timerAdSkip;
  Ref<Element> takeGO, adButtonGO, timerGO;
  Ref<AdButton> adButton;
};
