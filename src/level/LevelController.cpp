#include "level/LevelController.h"

#include <cstdlib>
#include <stdexcept>

#include <fmt/format.h>

#include "advertising/AdManager.h"
#include "engine/base/Lists.h"
#include "engine/base/Log.h"
#include "engine/tasks/Loop.h"
#include "game/base/SettingsStorage.h"
#include "game/benches/BenchUserStorage.h"
#include "game/events/PreviousEvent.h"
#include "game/level/ComicsWindows.h"
#include "game/level/LevelHelper.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/player/StatHelper.h"
#include "game/quests/QuestController.h"
#include "game/restaurants/CityStorage.h"
#include "game/restaurants/EventScheduleController.h"
#include "game/rewards/Prizes.h"
#include "game/visitors/InvestorUserStorage.h"
#include "level/ClickManager.h"
#include "level/LevelHud.h"
#include "level/LevelNews.h"
#include "level/Manager.h"
#include "modules/content_management/LocalContentTools.h"
#include "modules/game_content/IGameRemoteContentTools.h"
#include "services/Attribution.h"
#include "storage/DBHelper.h"
#include "ui/InterstitialWindow.h"
#include "ui/WindowController.h"
#include "ui/loader/LoaderWindow.h"

namespace {

constexpr int kFirstLevel = 1;
constexpr auto kCovers = ELoaderAppearanceReason::LoadLevel;

PlayerUserData& ThePlayer() { return PlayerUserStorage::Get().GetData(); }
void SavePlayer() { PlayerUserStorage::Get().UpdateItem(ThePlayer()); }
void MovePlayerTo(int levelId) {
  ThePlayer().level = levelId;
  ThePlayer().cityID = CityStorage::Get().GetCityByLevel(levelId);
}

bool CanBePlayed(const LevelData* level) { return level && !level->path.empty(); }

// The investor leaves with the level.
void SendInvestorAway() { InvestorUserStorage::Get().GetDataOrCreateNew(0, true)->isInMainLevel = false; }

// Behind the last level of all the player begins a new round.
const LevelData* GoToNextLevel() {
  auto* next = LevelHelper::Get().GetNextLevel();
  if (!CanBePlayed(next)) next = LevelStorage::Get().GetObjectByID(kFirstLevel);
  MovePlayerTo(next->id);
  StatHelper::TrySendThirdLevelStat();
  SavePlayer();
  return next;
}

// A chest excludes the other prize.
void GrantPrize(const LevelData& passed) {
  using enum KitElementType;
  const ShopKitElement chests{
      .rewardType = Chest, .count = passed.prizeChestCount, .rewardId = passed.prizeChestId};
  const ShopKitElement gems{.rewardType = Hard, .count = passed.prizeHardCount};
  auto& prize = passed.prizeChestId != 0 ? chests : gems;
  if (prize.count > 0) Prizes::Grant(prize, {.placement = "levelPrize", .gems = "level_complete"});
}

// Null: there is no event that could be entered.
const LevelData* FindEventLevel() {
  auto* city = EventScheduleController::Get().CurrentEventCityData();
  if (!city || city->lvls.empty()) return nullptr;
  auto* level = LevelStorage::Get().GetObjectByID(city->lvls.front());
  return CanBePlayed(level) ? level : nullptr;
}

// The player's, or the nearest if the tables no longer have his. Null without any.
const LevelData* FindMainLevel() {
  auto& levels = LevelStorage::Get();
  int wanted = ThePlayer().level;
  const LevelData* found = levels.GetObjectByID(wanted);
  if (CanBePlayed(found)) return found;
  found = nullptr;
  for (auto& city : CityStorage::Get().All()) {
    if (city.isEvent) continue;
    for (int id : city.lvls) {
      auto* level = levels.GetObjectByID(id);
      bool isNearer = !found || std::abs(id - wanted) < std::abs(found->id - wanted);
      if (CanBePlayed(level) && isNearer) found = level;
    }
  }
  return found;
}

// What was built in a level goes with it: who comes there again begins anew.
void Forget(const LevelData& left) {
  auto plan = LocalContentTools::Get().GetContentSync<LevelPlan>(nullptr, left.path);
  if (!plan) return;  // the next start tries again
  DBHelper::AllOrNothing([&] {
    for (auto& bench : plan->benches) BenchUserStorage::Get().RemoveItem(bench.id);
    WipeLevel(left.id);
  });
}

}  // namespace

void LevelController::ForgetPassedLevels() {
  std::vector<const LevelData*> passed;
  for (auto& record : LevelUserStorage::Get().All()) {
    auto* city = CityStorage::Get().GetCityDataByLevel(record.id);
    auto* level = LevelStorage::Get().GetObjectByID(record.id);
    bool isHis = record.id == ThePlayer().level || record.id == ThePlayer().eventLevel;
    bool isPassed = !isHis && city && !city->isEvent;
    if (isPassed && CanBePlayed(level)) passed.push_back(level);
  }
  for (auto* level : passed) Forget(*level);
}

void LevelController::ReplaceMissingLevel() {
  auto* level = FindMainLevel();
  int saved = ThePlayer().level, city = ThePlayer().cityID;
  if (!level) return;
  if (level->id != saved)
    Log::Warning("There is no level {}: the player goes on in level {}", saved, level->id);
  MovePlayerTo(level->id);  // another version of the game may also have it in another city
  if (level->id != saved || ThePlayer().cityID != city) SavePlayer();
}

Task<> LevelController::LoadLevel(int levelId, bool isLevelInitialized) {
  ReleaseLevel();
  co_await NextFrame();  // it is gone
  download.emplace(Loop::ExitToken());
  auto& remoteContent = IGameRemoteContentTools::Get();
  if (remoteContent.CheckNeedDownloadGroupContent(levelId)) {
    co_await remoteContent.DownloadContentGroups(levelId, download->Token());
  }
  auto* level = LevelStorage::Get().GetObjectByID(levelId);
  if (!CanBePlayed(level)) throw std::out_of_range(fmt::format("There is no level {}", levelId));
  consumer.emplace();
  auto plan = co_await LocalContentTools::Get().GetContent<LevelPlan>(&*consumer, level->path);
  if (!plan) throw std::runtime_error(fmt::format("Level {} can't be loaded", levelId));
  Level::Build(plan);
  co_await LevelHud::Get().UpdateView();
  if (!isLevelInitialized) StartLevel();
}

void LevelController::StartLevel() {
  LevelHelper::Get().Init();
  Level::Get()->Init();
  LevelHud::Get().InitHudView();
  OnLevelGameObjectLoaded.Raise();
}

void LevelController::ReleaseLevel() {
  if (auto* level = Level::Get()) level->Owner().Destroy();
  consumer.reset();
}

void LevelController::GoNextLevel(bool showMap) {
  bool isDue = AdManager::Get().IsInterstitialAvailable() &&
               PlayerHelper::Get().LvlReached(SettingsStorage::Get().GetInterstitialLevel());
  if (!isDue) return LoadNextLevel(showMap);
  InterstitialWindow::ShowAsync([this, showMap] { LoadNextLevel(showMap); }, WindowPriority::FromClick)
      .Forget();
}

void LevelController::LoadNextLevel(bool showMap) {
  auto* passed = LevelHelper::Get().GetCurrentLevel();
  if (isChanging || !passed || LevelIsInEventState::IsInEvent()) return;
  SendInvestorAway();
  const LevelData* next = nullptr;
  DBHelper::AllOrNothing([&] {
    next = GoToNextLevel();
    GrantPrize(*passed);
  });
  OnNextLevel.Raise();
  WindowController::Get().HideAllOpenedWindows();
  ChangeLevel(*passed).Forget();
  if (next->levelStartComicsId != 0 && !PlayerHelper::Get().LvlReached(next->id + 1)) {
    ComicsWindows::Get().ShowComicsWindow(next->levelStartComicsId);
  }
  ThePlayer().SetLevelStartTime();
  LevelNews::Get().levelPassed.Raise(*passed, showMap);
}

void LevelController::LoadLevelByIndex(int levelId) {
  auto* left = LevelHelper::Get().GetCurrentLevel();
  auto& cities = CityStorage::Get();
  if (isChanging || !left || !CanBePlayed(LevelStorage::Get().GetObjectByID(levelId))) return;
  SendInvestorAway();
  auto& player = ThePlayer();
  MovePlayerTo(levelId);
  for (auto& city : cities.All()) {
    bool isOnTheWay = city.id < player.cityID && !city.isEvent && city.eventType != EEventType::StoryMode;
    if (isOnTheWay && !Contains(player.cityPassed, city.id)) player.cityPassed.push_back(city.id);
  }
  OnNextLevel.Raise();
  ChangeLevel(*left).Forget();
  player.SetLevelStartTime();
}

Task<> LevelController::ChangeLevel(const LevelData& left) {
  isChanging = true;
  AtEnd end([this] { isChanging = false; });
  co_await EmptyLevel();
  co_await NextFrame();
  Forget(left);
  LevelHelper::Get().Init();
  co_await NextFrame();
  int next = ThePlayer().level;
  LevelHud::Get().DisposeView();
  co_await LoadLevel(next, false);
  co_await UncoverLevel();
  StatHelper::SendLevelCompleteEvent(next);
  Attribution::Get().Send("fb_mobile_level_achieved", {{"value", std::to_string(next)}});
}

void LevelController::SwitchEventState(bool forceToMain) {
  EnableView();
  bool isInEvent = LevelIsInEventState::IsInEvent();
  auto* event = EventScheduleController::Get().CurrentEvent();
  if (forceToMain && !isInEvent) return void(PlayerUserStorage::Get().SetCurrentEvent(event));
  auto* target = isInEvent ? FindMainLevel() : FindEventLevel();
  bool isOwedPrizes = !isInEvent && IsPreviousEventOver();  // entering the next event would forget them
  if (isChanging || !target || isOwedPrizes) return;
  if (event)
    StatHelper::SendEventEnterExit(isInEvent ? "event_exit" : "event_enter", event->cityNom, event->id);
  SwitchEvent(*target).Forget();
}

void LevelController::EnableView() {
  LevelHud::Get().EnableView();
  if (auto* clicks = ClickManager::Get()) clicks->Disabled = false;
}
void LevelController::DisableView() {
  LevelHud::Get().DisableView();
  if (auto* clicks = ClickManager::Get()) clicks->Disabled = true;
}

// Both levels stay as they are. The flag turns between them: until then all rules speak of the old one.
Task<> LevelController::SwitchEvent(const LevelData& target) {
  isChanging = true;
  AtEnd end([this] { isChanging = false; });
  bool isEntering = !LevelIsInEventState::IsInEvent();
  auto* event = EventScheduleController::Get().CurrentEvent();
  WindowController::Get().HideAllOpenedWindows();
  co_await EmptyLevel();
  if (isEntering) {
    ThePlayer().eventLevel = target.id;
    ThePlayer().lastPlayerEventId = event->id;
  } else {
    MovePlayerTo(target.id);
  }
  SavePlayer();
  co_await NextFrame();
  LevelHud::Get().DisposeView();
  co_await LoadLevel(target.id, true);
  LevelIsInEventState::Set(isEntering);
  co_await NextFrame();
  bool isFirstTime = false;
  DBHelper::AllOrNothing([&] {
    isFirstTime = isEntering && PlayerUserStorage::Get().SetCurrentEvent(event);
    if (isFirstTime) Manager::Get()->ClearBenches();
  });
  if (isFirstTime) {
    OnEventEntered.Raise();
    co_await TryShowComicsWindow();
  }
  StartLevel();
  co_await UncoverLevel();
  if (isFirstTime) Manager::Get()->TryPlayStartAnimation();
}

Task<> LevelController::EmptyLevel() {
  LoaderWindow::Show(kCovers);
  co_await NextFrame();
  LevelHud::Get().SetPopupLayersActive(false);
  co_await NextFrame();
  LevelHud::Get().ClearBubbles();
  if (auto* manager = Manager::Get()) manager->RemoveAllWorkersAndClients();
  LevelHelper::Get().ResetWithhold();
  PlayerHelper::Get().ResetWithhold();
  OnLevelChanged.Raise();
}

Task<> LevelController::UncoverLevel() {
  LevelHud::Get().SetPopupLayersActive(true);
  co_await Seconds(1);
  LoaderWindow::Release(kCovers);
  QuestController::Get().OnQuestsChanged.Raise();
}

Task<> LevelController::TryShowComicsWindow() {
  auto* city = EventScheduleController::Get().CurrentEventCityData();
  if (city && city->comicsNom == 1) co_await ComicsWindows::Get().ShowStudioComics();
}

float LevelController::GetProgress() {
  auto* level = Level::Get();
  return level ? float(level->currentProgress()) / float(level->maxProgress()) : 0;
}
