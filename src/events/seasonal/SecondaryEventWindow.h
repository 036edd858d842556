#pragma once
#include "engine/ui/Bar.h"
#include "engine/ui/ScrollView.h"
#include "events/seasonal/ASecondaryEventWindow.h"
#include "events/seasonal/SecondaryEventRewardSlot.h"

class ISecondaryEventAnimatedView;

void ShowSecondaryEventHelp(const SecondaryEventData& data);  // in three pictures

// The seasonal event: someone to care for, the prizes for it, and the button that feeds.
class SecondaryEventWindow : public GameWindow<SecondaryEventWindow, ASecondaryEventWindow> {
 public:
  static Task<> ShowAsync(const SecondaryEventScheduleData& schedule, WindowPriority priority);

  bool SilencesLevel() const override { return true; }
  void OnHide() override;

  FIELDS(eventName, levelText, currentLevelText, progressCountText, tokenCountText, feedButtonText,
         runningTimerText, claimTimerText, allRewardsClaimedText, background, tileImage, namePanel,
         tokenIcons, giftIcon, timerPanelImage, remainingTimerPanelImage, feedButtonBackground, figurePanel,
         runningTimer, claimTimer, giftButton, giftPin, maxMarker, feedButton, bottomBackground,
         rewardsContainer, progressSlider, scrollView, finalSlot, rewardSlotPrefab, activeSprite,
         inactiveSprite)
  OPERATIONS(ProgressButtonClick, InfoClick, OpenGiftsWindow)

 private:
  void PreInit() override;
  void PointAtFeeding();
  void PointAtGifts();
  void ShowTexts();
  void ShowPictures();
  void MakeSlots();
  void UpdateUI() override;
  void UpdateLevel();
  void Tick() override;
  void StopFeeding();
  void ProgressButtonClick();
  void InfoClick();
  void OpenGiftsWindow();

  Ref<Text> eventName, levelText, currentLevelText, progressCountText, tokenCountText, feedButtonText,
      runningTimerText, claimTimerText, allRewardsClaimedText;
  Ref<Picture> background, tileImage, namePanel, tokenIcons, giftIcon, timerPanelImage,
      remainingTimerPanelImage, feedButtonBackground;
  Ref<Element> figurePanel, runningTimer, claimTimer, giftButton, giftPin, maxMarker, feedButton,
      bottomBackground, rewardsContainer;
  Ref<Bar> progressSlider;
  Ref<ScrollView> scrollView;
  Ref<SecondaryEventProgressRewardSlot> finalSlot;  // always in sight
  std::string rewardSlotPrefab;
  SpriteRef activeSprite, inactiveSprite;  // the feed button's look with and without tokens

  Ref<ISecondaryEventAnimatedView> _animatedView;
  std::vector<Ref<SecondaryEventProgressRewardSlot>> _progressRewards;
  bool _withTutor = false;  // he hasn't cared for this one before
  int _currentLevel = 0;    // that the figure shows
};
