#include "events/seasonal/SecondaryEventWindow.h"

#include <fmt/format.h>

#include "engine/animation/Animator.h"
#include "engine/ui/Templates.h"
#include "events/seasonal/SecondaryEventAnimatedView.h"
#include "events/seasonal/SecondaryEventGiftsWindow.h"
#include "game/player/PlayerUserStorage.h"
#include "game/player/Tutorial.h"
#include "game/texts/ColorStorage.h"
#include "game/texts/Localization.h"
#include "modules/content_management/LocalContentTools.h"
#include "sound/SoundsManager.h"
#include "ui/RepeatButton.h"
#include "ui/messages/StepsInfoWindow.h"

COMPONENT(SecondaryEventWindow)

using Utility::Translate, Utility::GetLocalizeTime;

static constexpr double kArrowSeconds = 6;
static constexpr auto kStreet = AudioClips::Event_HomlessCat_StreetAmb;

Task<> SecondaryEventWindow::ShowAsync(const SecondaryEventScheduleData& schedule, WindowPriority priority) {
  auto event = FillingEvent::Of(schedule);
  if (event && event->HasAllPrizes()) co_await Open(priority, [&](auto& window) { window.event = event; });
}

void SecondaryEventWindow::PreInit() {
  event->RepairLevel();
  ASecondaryEventWindow::PreInit();
  ShowTexts();
  ShowPictures();
  _currentLevel = event->Record().level;
  _animatedView =
      Templates::Get().Create<ISecondaryEventAnimatedView>(event->Data().animatedPrefab, *figurePanel);
  if (_animatedView) _animatedView->SetStartState(_currentLevel, event->MaxLevel());
  MakeSlots();
  UpdateUI();
  PointAtFeeding();
  WindowController::Get().OnWindowOpened.Subscribe(this, [this](BaseWindow&) { StopFeeding(); });
  SoundsManager::Get().PlayLoopingSoundUI(kStreet, 1);
}

void SecondaryEventWindow::OnHide() {
  ASecondaryEventWindow::OnHide();
  SoundsManager::Get().StopLoopingSoundUI(kStreet, 1);
}

// On the first visit, and at the gifts once the first of them can be taken.
void SecondaryEventWindow::PointAtFeeding() {
  auto& player = PlayerUserStorage::Get().GetData();
  int item = event->Data().id;
  _withTutor = player.CanShowSecondaryEventTutorial(item);
  if (!_withTutor) return;
  player.PassSecondaryEventTutorial(item);
  if (feedButton->IsActive()) TutorialArrows::Get().PointAt(*feedButton, kArrowSeconds);
}
void SecondaryEventWindow::PointAtGifts() {
  if (!_withTutor || !event->HasOpenGift()) return;
  _withTutor = false;
  TutorialArrows::Get().PointAt(*giftButton, kArrowSeconds);
}

void SecondaryEventWindow::ShowTexts() {
  auto& data = event->Data();
  eventName->SetText(Translate(data.secondaryEventName));
  feedButtonText->SetText(Translate(data.interactButtonLocalizationId));
  currentLevelText->SetText(Translate(data.currentLevelTextLocalizationId));
  allRewardsClaimedText->SetText(Translate(data.allRewardsClaimedLocalizationId));
}

void SecondaryEventWindow::ShowPictures() {
  auto& data = event->Data();
  auto show = [&](auto& picture, const std::string& address) {
    picture->SetSprite(LocalContentTools::Get().GetSpriteSync(this, address));
  };
  show(background, data.background);
  show(tileImage, data.tileImage);
  show(tokenIcons, data.secondaryEventTokenIcon);
  show(giftIcon, data.giftIcon);
  giftButton->SetActive(!data.giftData.empty());
  auto& colours = ColorStorage::Get();
  namePanel->tint = colours.GetColorById(data.namePanelColorId);
  timerPanelImage->tint = colours.GetColorById(data.timerPanelColorId);
  runningTimerText->colour = colours.GetColorById(data.timerPanelTextColorId);
  remainingTimerPanelImage->tint = colours.GetColorById(data.remainingTimerPanelColorId);
  claimTimerText->colour = colours.GetColorById(data.remainingTimerPanelTextColorId);
}

// The list begins with the last prize that was taken.
void SecondaryEventWindow::MakeSlots() {
  auto& steps = event->Data().progressData;
  Ref<SecondaryEventProgressRewardSlot> lastTaken;
  for (size_t i = 0; i < steps.size(); ++i) {
    bool isFinal = i + 1 == steps.size();
    auto* slot = isFinal ? &*finalSlot
                         : Templates::Get().Create<SecondaryEventProgressRewardSlot>(rewardSlotPrefab,
                                                                                     *rewardsContainer);
    if (!slot) return;
    slot->Init(*this, steps[i]);
    _progressRewards.push_back(slot);
    if (!isFinal && event->IsClaimed(steps[i])) lastTaken = slot;
  }
  if (!lastTaken) return;
  ElementOf(*this).Rebuild();
  scrollView->SetOffset(scrollView->PlaceOf(ElementOf(*lastTaken)));
}

void SecondaryEventWindow::UpdateUI() {
  UpdateLevel();
  for (auto& slot : _progressRewards) slot->UpdateUI();
  Tick();
}

void SecondaryEventWindow::UpdateLevel() {
  auto& record = event->Record();
  if (std::exchange(_currentLevel, record.level) != record.level && _animatedView)
    _animatedView->AnimateByLevel(record.level, event->MaxLevel());
  levelText->SetText(std::to_string(record.level));
  bool isAtTop = event->IsAtTop();
  maxMarker->SetActive(isAtTop);
  progressCountText->Owner().SetActive(!isAtTop);
  progressCountText->SetText(fmt::format("{}/{}", record.feedCount, event->TokensToNextLevel()));
  progressSlider->fill = isAtTop ? 1 : float(record.feedCount) / float(event->TokensToNextLevel());
  tokenCountText->SetText(std::to_string(record.foodCount));
  feedButtonBackground->SetSprite(record.foodCount > 0 ? activeSprite : inactiveSprite);
}

void SecondaryEventWindow::Tick() {
  constexpr int kTimeLeft = 1293, kTimeToClaim = 1301;
  bool isRunning = event->IsRunning();
  runningTimer->SetActive(isRunning);
  claimTimer->SetActive(!isRunning);
  runningTimerText->SetText(Translate(kTimeLeft, {GetLocalizeTime(event->SecondsToEnd())}));
  claimTimerText->SetText(Translate(kTimeToClaim, {GetLocalizeTime(event->SecondsToClaimEnd())}));
  giftPin->SetActive(event->HasOpenGift());
  feedButton->SetActive(isRunning && !event->IsAtTop());
  auto& steps = event->Data().progressData;
  bool isAllTaken = std::ranges::all_of(steps, [&](auto& step) { return event->IsClaimed(step); });
  allRewardsClaimedText->Owner().SetActive(isAllTaken);
  bottomBackground->SetActive(!isAllTaken);
}

// Although the finger may still be there.
void SecondaryEventWindow::StopFeeding() { feedButton->Find<RepeatButton>()->ResetPointedDown(); }

void SecondaryEventWindow::ProgressButtonClick() {
  auto& data = event->Data();
  auto& record = event->Record();
  if (record.foodCount <= 0) {
    StopFeeding();
    return ShowHint(Translate(data.needMoreTokenTitleTextLocalizationId),
                    Translate(data.needMoreTokenDescriptionTextLocalizationId));
  }
  int level = record.level;
  event->Feed();
  SoundsManager::Get().PlayOneShotUI(AudioClips::REPEATBUTTON_CLICK);  // the button's own is silenced here
  Animator::Of(*feedButton).SetTrigger("Tap");
  if (_animatedView) _animatedView->AnimateByClick();
  if (record.level == level) return UpdateLevel();
  SoundsManager::Get().PlayWithCooldownUI(AudioClips::Event_HomlessCat_NewReward, 1);
  UpdateUI();
  PointAtGifts();
}

void SecondaryEventWindow::InfoClick() { ShowSecondaryEventHelp(event->Data()); }

void SecondaryEventWindow::OpenGiftsWindow() {
  SecondaryEventGiftsWindow::ShowAsync(event->Schedule(), WindowPriority::FromClick).Forget();
}

void ShowSecondaryEventHelp(const SecondaryEventData& data) {
  ThreeStepInfoWindow::Show(data.threeStepInfoTitleLocalization,
                            {{{data.threeStepInfoSprite1, data.threeStepInfoLocalization1},
                              {data.threeStepInfoSprite2, data.threeStepInfoLocalization2},
                              {data.threeStepInfoSprite3, data.threeStepInfoLocalization3}}},
                            {}, WindowPriority::FromClick)
      .Forget();
}
