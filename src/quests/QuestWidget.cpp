#include "quests/QuestWidget.h"

#include <fmt/format.h>

#include "comics/BaseComicsWindow.h"
#include "days/MarathonWindow.h"
#include "engine/ui/CentreOf.h"
#include "game/events/SecondaryEventController.h"
#include "game/events/SecondaryEventWindows.h"
#include "game/events/SecondaryEventsScheduleController.h"
#include "game/level/LevelHelper.h"
#include "game/player/FeaturesDisablingStorage.h"
#include "game/player/PlayerUserStorage.h"
#include "game/player/StatHelper.h"
#include "game/quests/QuestPoolStorage.h"
#include "level/LevelController.h"
#include "settings/SettingsWindow.h"
#include "shop/boosts/ABoostWindow.h"
#include "upgrades/UpgradeWindow.h"

COMPONENT(QuestWidget)

namespace {

template <class... Windows>
bool IsOneOf(BaseWindow& window) {
  return (dynamic_cast<Windows*>(&window) || ...);
}
bool LeavesQuestsInSight(BaseWindow& window) {
  return IsOneOf<UpgradeWindow, SettingsWindow, ABoostWindow, BaseComicsWindow, MarathonWindow>(window);
}

const QuestPoolData* ActivePool() {
  auto* level = LevelHelper::Get().GetCurrentLevel();
  return level && !FeaturesDisablingStorage::Get().QuestsAreDisabled() ? level->ActiveQuestPool() : nullptr;
}

const QuestData* NextQuest(const QuestPoolData* pool) {
  if (!pool) return nullptr;
  for (auto* quest : pool->Quests()) {
    if (!Quest(*quest).IsReceived()) return quest;
  }
  return nullptr;
}

}  // namespace

void QuestWidget::OnCreate() {
  AQuestViewController::OnCreate();
  panel->OnCollect.Subscribe(this, [this] { Collect(); });
  auto& windows = WindowController::Get();
  windows.OnWindowOpened.Subscribe(this, [this](BaseWindow& window) {
    if (!LeavesQuestsInSight(window)) Hide();
  });
  windows.OnWindowHide.Subscribe(this, [this](BaseWindow&) { TryShow(); });
  LevelController::Get().OnLevelChanged.Subscribe(this, [this] { Show(nullptr); });
  SecondaryEventsScheduleController::Get().SubscribeToBoth(this, [this] { InitBonusRewards(); });
  Hide();
}

void QuestWidget::TryShow() {
  bool isInSight = std::ranges::all_of(WindowController::Get().CurrentWindows(),
                                       [](auto* window) { return LeavesQuestsInSight(*window); });
  if (isInSight && panel->HasQuest()) Owner().SetActive(true);
}

void QuestWidget::Init() {
  pool = ActivePool();
  Show(NextQuest(pool));
  TryShow();
}

void QuestWidget::Show(const QuestData* quest) {
  panel->Init(quest);
  if (!quest) {
    Hide();
    return QuestController::Get().UnRegisterQuests(*this);
  }
  QuestController::Get().RegisterQuests(*this, {quest});
  UpdateQuestState();
}

void QuestWidget::UpdateQuestState() {
  panel->InitView();
  InitBonusRewards();
  auto& quest = panel->Current();
  bool isEndOfLine = quest.Reward().count == 0 && quest.IsCompleted();
  if (!isEndOfLine) return;
  quest.Skip();
  TellCompleted();
  Show(nullptr);
}

void QuestWidget::InitBonusRewards() {
  if (!panel->HasQuest()) return;
  auto* event = SecondaryEventController::FindFillingEvent();
  bool isShown = event && panel->Current().Reward().count > 0;
  for (auto& container : bonusRewardContainers) container->SetActive(isShown);
  if (!isShown) return;
  for (auto& icon : bonusRewardIcons) icon->SetSprite(event->secondaryEventTokenIcon);
  bonusRewardCount->SetText(fmt::format("x{}", event->questTokenCount));
}

void QuestWidget::Collect() {
  int tokens = 0;
  DBHelper::AllOrNothing([&] {
    panel->Current().Claim("quest");
    tokens = SecondaryEventController::AddTokens(&SecondaryEventData::questTokenCount);
  });
  panel->ShowReward();
  if (tokens > 0) {
    auto& icon = ElementOf(*bonusRewardIcons.back());
    SecondaryEventWindows::Get().LetTokensFly(tokens, CentreOf(icon));
  }
  TellCompleted();
  Init();
}

void QuestWidget::TellCompleted() {
  auto quests = pool->Quests();
  auto place = std::ranges::find(quests, panel->Current().Data().id, &QuestData::id) - quests.begin();
  StatHelper::SendLevelQuestCompleted(int(place) + 1, PlayerUserStorage::Get().GetLevel());
}
