#include "season/BattlePassOpenWindowContext.h"

#include "game/player/StatHelper.h"
#include "game/player/TutorialUserDataStorage.h"
#include "modules/windows_management/IWindowsService.h"
#include "season/BattlePassWindowView.h"
#include "season/BpBuyPointWindowView.h"
#include "season/BpBuyPremiumWindowView.h"
#include "season/BpLastChanceWindowView.h"
#include "season/BpRewardWindowView.h"
#include "ui/messages/StepsInfoWindow.h"

bool BattlePassOpenWindowContext::IsSeasonExplained() {
  return TutorialUserDataStorage::Get().IsStepComplete(Lesson::BattlePass);
}

template <class V>
static bool IsThere() {
  auto& windows = WindowController::Get();
  return windows.WindowIsLoading<V>() || windows.GetWindowByType<V>();
}

template <class M, class V>
static Task<> OpenOnce(typename V::ContextType context = {}) {
  if (!IsThere<V>())
    co_await IWindowsService::Get().CreateWindow<M, V>(std::string(TypeName<V>()), {}, context);
}

Task<> BattlePassOpenWindowContext::ShowBattlePassWindow(bool highlightSkin) {
  if (!season.IsActive()) co_return;
  TellOpened();
  co_await OpenOnce<BattlePassWindowController, BattlePassWindowView>({{}, highlightSkin});
}

void BattlePassOpenWindowContext::TellOpened() {
  auto record = season.Record();
  bool isFirst = !std::exchange(record->isStatEventStartedSent, true);
  bool isFirstToday = !std::exchange(record->isStatEventNewDaySent, true);
  if (isFirst)
    StatHelper::SendBpAction(record->battlePassScheduleId, record->battlePassId, "season_started", "number",
                             0);
  if (isFirstToday) StatHelper::SendWindowOpen("Bp", true);
  if (isFirst || isFirstToday) season.Save();
}

Task<> BattlePassOpenWindowContext::ShowBuyPointWindow() {
  return OpenOnce<BpBuyPointWindowController, BpBuyPointWindowView>();
}

Task<> BattlePassOpenWindowContext::ShowBuyPremiumWindow(BattlePassTrack track) {
  return OpenOnce<BpBuyPremiumWindowController, BpBuyPremiumWindowView>({{}, track});
}

Task<> BattlePassOpenWindowContext::ShowTutorialWindow() {
  constexpr int TUTORIAL_TITLE_LOCALIZATION_ID = 2246;
  return ThreeStepInfoWindow::Show(TUTORIAL_TITLE_LOCALIZATION_ID,
                                   {{{"HelpWindows/BP_tutorial_01.png", 2243},
                                     {"HelpWindows/BP_tutorial_02.png", 2244},
                                     {"HelpWindows/BP_tutorial_03.png", 2245}}},
                                   {}, WindowPriority::FromClick);
}

Task<> BattlePassOpenWindowContext::TryShowBattlePassLastChanceWindowAndWaitClosing() {
  auto record = season.Record();
  if (record->currentLevel < season.Config()->levelLastChance || (record->hasNorm && record->hasElite))
    co_return;
  StatHelper::SendWindowOpen("BpLastChance", true);
  auto model =
      co_await IWindowsService::Get().CreateWindow<BpLastChanceWindowController, BpLastChanceWindowView>(
          "BpLastChanceWindowView", {}, {WindowPriority::First});
  co_await model->Closed();
}

Task<> BattlePassOpenWindowContext::TryShowBattlePassRewardWindowAndWaitClosing(
    std::vector<RewardRef> rewards) {
  auto model = co_await IWindowsService::Get().CreateWindow<WindowModel<>, BpRewardWindowView>(
      "BpRewardWindowView", {}, {{WindowPriority::First}, std::move(rewards)});
  co_await model->Closed();
}
