#include "shop/AfkController.h"

#include <algorithm>
#include <cmath>

#include "app/ApplicationController.h"
#include "app/Ticker.h"
#include "engine/base/Time.h"
#include "engine/tasks/Application.h"
#include "game/base/ServerTime.h"
#include "game/base/SettingsStorage.h"
#include "game/base/StartsWith.h"
#include "game/level/LevelHelper.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/relics/RelicHelper.h"
#include "level/LevelController.h"
#include "shop/AFKWindow.h"

STARTS_WITH(Play, AfkController::Get().Initialize())

void AfkController::Initialize() {
  auto& levels = LevelController::Get();
  levels.OnLevelGameObjectLoaded.Subscribe(this, [this] {
    isInLevel = true;
    TryExecuteAfkShowing();
  });
  levels.OnLevelChanged.Subscribe(this, [this] {
    isInLevel = false;
    offer.reset();
  });
  ApplicationController::Get()->OnAppResume.Subscribe(this, [this](bool isFocus) {
    if (!isFocus) offer.reset();
  });
  Utility::OnTimeDiffServerSet().Subscribe(this, [this] { TryExecuteAfkShowing(); });
  Ticker::OnTick().Subscribe(this, [this] { OnCheckTimeForOpenWindow(); });
  Ticker::On10STick().Subscribe(this, [this] { On10STick(); });
  isInLevel = true;
  lastSaved = Time::Now();
  TryExecuteAfkShowing();
}

static void SetLastOnlineTime(int time) {
  auto& player = PlayerUserStorage::Get().GetData();
  (LevelIsInEventState::IsInEvent() ? player.lastOnlineEventTime : player.lastOnlineTime) = time;
  PlayerUserStorage::Get().UpdateItem(player);
}

void AfkController::SaveLastOnlineTime() {
  SetLastOnlineTime(Utility::GetUnixTime());
  Get().lastSaved = Time::Now();
}

void AfkController::SavePlayedTime() {
  int played = int(Time::Now() - lastSaved);
  SetLastOnlineTime(PlayerUserStorage::Get().GetLastOnlineTime() + played);
  lastSaved += played;
}

// While the game ran the restaurant has earned by itself.
int AfkController::SecondsAway() const {
  int away = Utility::GetUnixTime() - PlayerUserStorage::Get().GetLastOnlineTime();
  return away - int(Time::Now() - lastSaved);
}

// As long as an offer waits the player counts as away, so that it can be made again. A device may have slept
// while the game was open. Beside another window the game goes on, though nobody tells it the time.
void AfkController::On10STick() {
  TryExecuteAfkShowing();
  if (!isInLevel || offer) return;
  bool isKnown = Utility::IsSetTimeDiffServer();  // the device's clock may be wrong
  if (isKnown && Application::Get().HasFocus()) return SaveLastOnlineTime();
  SavePlayedTime();
}

void AfkController::TryExecuteAfkShowing() {
  if (offer || !isInLevel || !Utility::IsSetTimeDiffServer()) return;
  int secondsAway = SecondsAway();
  if (secondsAway >= MIN_SECONDS_FOR_OPENING) TryOpen(secondsAway);
}

void AfkController::TryOpen(int secondsAway) {
  if (!PlayerHelper::Get().LvlReached(MIN_LEVEL_FOR_OPENING)) return;
  int maxAfkTime = CalculateMaxAfkTime();
  int offlineTime = std::min(secondsAway, maxAfkTime);
  if (offlineTime < MIN_SECONDS_FOR_OPENING) return;
  double revenue = GetRevenue(offlineTime);
  if (revenue == 0) return SaveLastOnlineTime();
  offer = {offlineTime, maxAfkTime, revenue};
  OnCheckTimeForOpenWindow();
}

int AfkController::CalculateMaxAfkTime() {
  int relic = std::max(0, int(RelicHelper::GetValue(RelicType::AFKTimeUpgrade)));
  return SettingsStorage::Get().GetDefaultAFKTime() + relic;
}

double AfkController::GetRevenue(int offlineTime) {
  double relic = RelicHelper::GetValue(RelicType::AFKRevenueUpgrade);
  double income = LevelBenches::Get().GetTotalSumPerSecond(EBenchRevenueConditionType::Auto);
  double percent = LevelHelper::Get().GetRevenuePercent();
  double revenue = std::trunc((relic > 0 ? relic : 1) * income * (percent / 100) * offlineTime *
                              SettingsStorage::Get().GetAfkShareOfTotal());
  return PlayerUserStorage::Get().IsX2RevenueActive() ? revenue * 2 : revenue;
}

void AfkController::OnCheckTimeForOpenWindow() {
  bool isFree =
      !WindowController::Get().AnyWindowIsOpenedOrLoading() && !TutorialHole::Get().IsTutorialHoleCut();
  if (!isFree || !offer || std::exchange(offer->wasMade, true)) return;
  AFKWindow::Show(offer->offlineTime, offer->maxAfkTime, offer->revenue, WindowPriority::First);
  if (AFKWindow::Get()) offer.reset();  // else the next start makes it again
}
