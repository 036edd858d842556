#include "days/MarathonWindow.h"

#include "app/Ticker.h"
#include "days/MarathonButton.h"
#include "engine/tasks/Loop.h"
#include "game/base/ServerTime.h"
#include "game/days/MarathonPoolStorage.h"
#include "game/money/PlayerHelper.h"
#include "game/player/FeaturesDisablingStorage.h"
#include "game/player/PlayerUserStorage.h"
#include "game/player/TutorialUserDataStorage.h"
#include "game/rewards/WithheldMoney.h"
#include "game/texts/Localization.h"
#include "sound/SoundsManager.h"

COMPONENT(MarathonWindow)

void MarathonWindow::TryOpenIfRewardAvailable() {
  constexpr int kFirstRestaurant = 3;  // also for those who have skipped the lessons
  bool isKnown = TutorialUserDataStorage::Get().IsStepComplete(Lesson::UnlockMarathon) &&
                 PlayerHelper::Get().LvlReached(kFirstRestaurant);
  bool isWanted = FeaturesDisablingStorage::Get().IsMarathonAutoLaunchOpening() && isKnown;
  if (isWanted && MarathonController::CurrentDayRewardNotGotten()) ShowAsync(WindowPriority::First).Forget();
}

void MarathonWindow::PreInit() {
  GameWindow::PreInit();
  UpdateView();
  Ticker::OnTick().Subscribe(this, [this] { InitTimer(); });
}

void MarathonWindow::UpdateView() {
  MarathonController::Init();
  auto* today = MarathonController::GetCurrentDay();
  auto* week = MarathonController::GetCurrentWeek();
  auto days = week ? week->Datas() : std::vector<const MarathonData*>();
  for (size_t i = 0; i < cards.size(); ++i) {
    cards[i]->Owner().SetActive(i < days.size());
    if (i < days.size()) cards[i]->Init(*days[i]);
  }
  auto ofWeek = size_t(MarathonController::GetCurrentDayNom() % 7);
  calendar->SetSprite(calendarSprites[ofWeek]);
  dayNom->SetText(std::to_string(ofWeek + 1));
  dayNom->colour = calendarTextColors[ofWeek];

  // Who sees no videos takes both with one tap, where there are two.
  using enum MarathonDayState;
  auto state = today ? MarathonController::StateOf(*today) : Done;
  bool takesBoth = today && !today->dontUseX2 && PlayerUserStorage::Get().IsAdSkipped();
  takeGO->SetActive(state == CanBeTaken && !takesBoth);
  adButtonGO->SetActive(state == CanBeDoubled || (state == CanBeTaken && takesBoth));
  adButton->Init(this, [this, dayNom = today ? today->dayNom : 0] { RewardX2(dayNom); });
  InitTimer();
}

void MarathonWindow::InitTimer() {
  if (!Utility::IsSetTimeDiffServer()) return;
  int today = PlayerUserStorage::Get().GetPlayerMarathon().todayFirstLoginTime;
  bool isDone = !MarathonController::NeedHideTimer();
  timerGO->SetActive(isDone);
  auto left = Utility::GetLocalizeTime(std::max(0, Utility::GetDailyUpdateTime(today)));
  for (auto& text : {timer, timerAd, timerAdSkip}) text->SetText(left);
  if (isDone && Utility::NeedUpdateDailyTimer(today)) UpdateView();
}

void MarathonWindow::Reward() {
  auto gifts = MarathonController::TakeReward();
  if (gifts.empty()) return;
  SoundsManager::Get().PlayOneShotUI(AudioClips::BUY);
  ShowGifts(std::move(gifts));
}

// The window may have been closed during the video, and the next day may have begun.
void MarathonWindow::RewardX2(int dayNom) {
  auto gifts = MarathonController::TakeAdReward(dayNom);
  if (IsAlive()) ShowGifts(std::move(gifts));
}

void MarathonWindow::ShowGifts(std::vector<MarathonGift> gifts) {
  UpdateView();
  int turn = 0;
  for (auto& gift : gifts) StartRoutine(ShowGift(std::move(gift), turn++));
}

// One after the other; the HUD counts none before its turn.
Routine<> MarathonWindow::ShowGift(MarathonGift gift, int turn) {
  constexpr int kFramesBetween = 3;
  WithheldMoney money;
  for (auto& reward : gift.rewards) money.Add(reward);
  money.Add(CurrencyType::Soft, gift.money);
  for (int i = 0; i < kFramesBetween * turn; ++i) co_await NextFrame();
  money.Release();
  auto card = std::ranges::find_if(cards, [&](auto& each) { return each->DayNom() == gift.dayNom; });
  if (card != cards.end()) (*card)->ShowGift(gift);
}

void MarathonWindow::OnHide() {
  GameWindow::OnHide();
  if (auto* button = MarathonButton::Get()) button->UpdateAfterClose();
}
