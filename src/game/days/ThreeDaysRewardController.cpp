#include "game/days/ThreeDaysRewardController.h"

#include <algorithm>

#include "game/SettingsStorage.h"
#include "game/base/ServerTime.h"
#include "game/base/StartsWith.h"
#include "game/conditions/FeaturesDisablingStorage.h"
#include "game/days/ThreeDaysRewardDataStorage.h"
#include "game/days/ThreeDaysRewardUserDataStorage.h"
#include "game/days/ThreeDaysWidget.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"

STARTS_WITH(Play, ThreeDaysRewardController::Get().Init())

static int FirstTakeTime() { return PlayerUserStorage::Get().GetThreeDaysRewardFirstGetTime(); }
static int EndTime() { return FirstTakeTime() + SettingsStorage::Get().GetThreeDaysRewardActiveTime(); }

void ThreeDaysRewardController::Init() {
  constexpr int kLastLevelToBegin = 3;
  bool isEnabled = FeaturesDisablingStorage::Get().IsThreeDaysEnabled();
  bool isOver = FirstTakeTime() == 0 ? PlayerHelper::Get().LvlReached(kLastLevelToBegin + 1)
                                     : EndTime() < Utility::GetUnixTime();
  if (!isEnabled || isOver) ThreeDaysWidget::Get().Hide();
  _inited = isEnabled;
}

void ThreeDaysRewardController::CheckWidgetIsActive() {
  if (!FeaturesDisablingStorage::Get().IsThreeDaysEnabled()) return ThreeDaysWidget::Get().Hide();
  if (!_inited) return;
  int now = Utility::GetUnixTime(), end = EndTime();
  bool allTooLate = true, allCoolDown = true;
  for (auto& reward : ThreeDaysRewardDataStorage::Get().All()) {
    auto& record = *ThreeDaysRewardUserDataStorage::Get().GetDataOrCreateNew(reward.id, true);
    if (record.lastTakeTime == 0) return;
    allTooLate = allTooLate && record.nextTakeTime > end;
    allCoolDown = allCoolDown && record.nextTakeTime > now;
  }
  if (allTooLate || (allCoolDown && end < now)) ThreeDaysWidget::Get().Hide();
}
