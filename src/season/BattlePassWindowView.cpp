#include "season/BattlePassWindowView.h"

#include "app/Ticker.h"
#include "engine/tasks/Loop.h"
#include "engine/ui/CentreOf.h"
#include "engine/ui/Templates.h"
#include "equipment/rewards/KitElementFlight.h"
#include "game/shop/ShopSlotDataStorage.h"
#include "game/texts/Localization.h"
#include "ui/WindowController.h"

COMPONENT(BattlePassWindowView)

using enum BattlePassTrack;

void BattlePassWindowView::PreInit() {
  WindowView::PreInit();
  auto& season = Model->Season();
  record = season.Record();
  pass = season.Config();
  MakeRows();
  for (auto track : {Normal, Elite}) {
    auto* slot = ShopSlotDataStorage::Get().GetObjectByID(pass->SlotOf(track));
    if (slot) (track == Normal ? normalTrackBuyButton : eliteTrackBuyButton)->Init(*slot);
  }
  ShowTracks();
  shownLevel = record->currentLevel;
  ShowPoints(float(record->currentPoints));
  ShowOpened(std::min(record->lastVisibleRewardedLevel, record->currentLevel));
  Ticker::OnTick().Subscribe(this, [this] { ShowEverySecond(); });
  ShowEverySecond();
  season.OnRewardClaimed.Subscribe(this, [this](auto track, int level) { ShowClaimed(track, level); });
  season.OnTrackPurchased.Subscribe(this, [this](auto track) {
    ShowTracks();
    ShowOpened(record->lastVisibleRewardedLevel);
    for (int level = 1; level <= record->lastVisibleRewardedLevel; ++level)
      rows[size_t(level - 1)]->Prize(track).Play("unlock");
  });
}

void BattlePassWindowView::Init() {
  bool hasLevelToOpen = record->lastVisibleRewardedLevel < record->currentLevel;
  if (Context.HightlightSkin && !hasLevelToOpen) skinHighlightAnimator->SetTrigger("Highlight");
  StartRoutine(Follow());
}

// Rows

void BattlePassWindowView::MakeRows() {
  Add(*rewardRow);
  while (int(rows.size()) < pass->LastLevel() - 1) Add(*Templates::Get().Copy(*rewardRow, *rewardsContainer));
  rewardsFader->BringToFront();
  Add(*finalRewardRow);
  for (auto& shade : {rewardsFader, finalRewardFader, finalDividerWithLock})
    shade->isTouchable = false;  // taps reach the prizes
  ElementOf(*this).Rebuild();
  rewardsScrollRect->Measure();
  rewardsScrollRect->SetOffset(PlaceOf(record->lastVisibleRewardedLevel));
}

void BattlePassWindowView::Add(BattlePassRewardRow& row) {
  rows.push_back(&row);
  int level = int(rows.size());
  row.Init(level);
  for (auto track : kBattlePassTracks) {
    auto& prize = row.Prize(track);
    prize.Init(Model->Season().GetReward(track, level));
    prize.Play("open");
    prize.clicked.Subscribe(this, [this, track, level] { Model->TapReward(track, level); });
  }
}

void BattlePassWindowView::ShowTracks() {
  normalTrackButtonObject->SetActive(!record->hasNorm);
  eliteTrackButtonObject->SetActive(!record->hasElite);
}

void BattlePassWindowView::ShowClaimed(BattlePassTrack track, int level) {
  auto& prize = rows[size_t(level - 1)]->Prize(track);
  prize.SetState(true, false, true);
  prize.Play("claimed");
  if (prize.Reward()) LetRewardFly(*prize.Reward(), CentreOf(ElementOf(prize)));
}

void BattlePassWindowView::ShowOpened(int level) {
  for (int i = 1; i <= pass->LastLevel(); ++i) {
    auto& row = *rows[size_t(i - 1)];
    row.ShowReached(i <= level);
    if (i <= level) row.ShowPrizes(*record);
    row.ShowLine(i < level ? 1 : i == level ? .5f : 0);
  }
  ShowClosed(float(level));
}

// Between two levels the shade moves from the one to the other. The last level has a place and a shade of its
// own.
void BattlePassWindowView::ShowClosed(float level) {
  float closedRows = float(pass->LastLevel() - 1) - level, last = std::clamp(closedRows + 1, 0.f, 1.f);
  rewardsFader->SetActive(closedRows > 0);
  rewardsFader->SetHeight(RowHeight() * std::max(closedRows, 0.f));
  finalDividerWithLock->SetActive(closedRows <= 0 && last > 0);
  for (auto& shade : {finalDividerWithLock, finalRewardFader}) shade->alpha = last;
  for (auto& cage : cagesToDisable) cage->SetActive(last > 0);
}

float BattlePassWindowView::RowHeight() const {
  auto& row = ElementOf(*rewardRow);
  return row.GetLayout().size[1].value + rewardsContainer->GetLayout().gap;
}
float BattlePassWindowView::PlaceOf(int level) const {
  float middle = RowHeight() * float(level) - rewardsScrollRect->ViewLength() / 2;
  return std::clamp(middle, 0.f, rewardsScrollRect->LastOffset());
}

// Points and new levels, one after the other, while nothing covers the window

Routine<> BattlePassWindowView::Follow() {
  auto hasNews = [this] {
    bool isNew = shownLevel != record->currentLevel || shownPoints != float(record->currentPoints) ||
                 record->lastVisibleRewardedLevel < record->currentLevel;
    return isNew && WindowController::Get().ActiveWindow() == this;
  };
  for (;;) {
    co_await Until(hasNews);
    co_await ShowNewPoints();
    if (record->lastVisibleRewardedLevel < record->currentLevel) co_await OpenLevel(record->currentLevel);
  }
}

Routine<> BattlePassWindowView::ShowNewPoints() {
  if (shownLevel < record->currentLevel) {
    co_await FillTo(float(pass->Level(shownLevel).expCountToNextLevel));
    shownLevel = record->currentLevel;
    ShowPoints(0);
  }
  co_await FillTo(float(record->currentPoints));
}

Routine<> BattlePassWindowView::FillTo(float points) {
  float from = shownPoints;
  float share = std::abs(points - from) / float(pass->Level(shownLevel).expCountToNextLevel);
  float seconds = std::min(share, 1.f) * progressAnimationDuration;
  co_await Tween(this).Over(seconds, Ease::Linear,
                            [=, this](float part) { ShowPoints(Mix(from, points, part)); });
}

void BattlePassWindowView::ShowPoints(float points) {
  shownPoints = points;
  int needed = pass->Level(shownLevel).expCountToNextLevel;
  bool isLast = shownLevel >= pass->LastLevel();
  float share = isLast ? 1 : points / float(needed);
  currentLevelText->SetText(std::to_string(shownLevel));
  progressText->SetText(isLast ? "Max" : fmt::format("{}/{}", int(points), needed));
  progressFillImage->fill = share;
  starsParticleRectTransform->ChangeLayout().at.x = share;
}

// Those before it, which nobody saw opening, are open by now.
Routine<> BattlePassWindowView::OpenLevel(int level) {
  ShowOpened(level - 1);
  record->lastVisibleRewardedLevel = level;
  Model->Season().Save();
  co_await rewardsScrollRect->ScrollTo(PlaceOf(level), preAnimationScrollDuration);

  auto &before = *rows[size_t(level - 2)], &row = *rows[size_t(level - 1)];
  float half = newLevelAnimationDuration / 2;
  Tween(this).Over(newLevelAnimationDuration, Ease::Linear,
                   [=, this](float share) { ShowClosed(float(level - 1) + share); });
  co_await Tween(this).Over(half, Ease::Linear, [&](float share) { before.ShowLine(.5f + share / 2); });
  co_await Tween(this).Over(half, Ease::Linear, [&](float share) { row.ShowLine(share / 2); });
  row.ShowReached(true);
  row.PlayUnlock();
  co_await Seconds(half);
  ShowOpened(level);
  for (auto track : kBattlePassTracks) row.Prize(track).Play("levelOpen");
}

void BattlePassWindowView::ShowEverySecond() {
  constexpr int LEFT_TIME_LOCALIZATION_ID = 2241, DAILY_LIMIT_LOCALIZATION_ID = 2215;
  timerText->SetText(
      Utility::Translate(LEFT_TIME_LOCALIZATION_ID, {Utility::GetLocalizeTime(Model->SecondsLeft())}));
  dailyLimitText->SetText(
      Utility::Translate(DAILY_LIMIT_LOCALIZATION_ID,
                         {std::to_string(record->currentPointsDaily), std::to_string(pass->dailyBpLimit)}));
  bool isLast = record->currentLevel >= pass->LastLevel();
  freeGo->SetActive(!isLast && Model->HasPointsForAd());
  buyPointButton->SetInteractable(!isLast);
  if (isLast) buyPointButtonImage->SetSprite(buyPointButtonImageDisabledMaterial);
}
