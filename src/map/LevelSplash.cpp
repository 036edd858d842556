#include "map/LevelSplash.h"

#include <cmath>

#include <fmt/format.h>

#include "engine/ui/CentreOf.h"
#include "engine/ui/Templates.h"
#include "equipment/chests/FlyingChestAnimation.h"
#include "game/base/ServerTime.h"
#include "game/base/StartsWith.h"
#include "game/chests/ChestStorage.h"
#include "game/chests/ChestsOfHud.h"
#include "game/level/ComicsHelper.h"
#include "game/level/LevelHelper.h"
#include "game/money/CurrencyStorage.h"
#include "game/player/FeaturesDisablingStorage.h"
#include "game/player/PlayerUserStorage.h"
#include "game/restaurants/LevelPassSpeedColorHelper.h"
#include "game/texts/Localization.h"
#include "level/LevelNews.h"
#include "level/Manager.h"
#include "level/benches/Bench.h"
#include "map/MapWindow.h"
#include "modules/content_management/LocalContentTools.h"
#include "sound/SoundsManager.h"
#include "ui/InterstitialWindow.h"

COMPONENT(LevelSplashWindow)
COMPONENT(LevelSplashWindowWithFood)
COMPONENT(SplashFood)

using Utility::Translate;

using enum WindowPriority;

static void ListenToLevel() {
  auto& news = LevelNews::Get();
  auto* always = &Run::Get<Subscriber>();
  news.levelCompleted.Subscribe(always, [] {
    bool hasComics = ComicsHelper::TryShowLevelEndComics(*LevelHelper::Get().GetCurrentLevel());
    LevelSplash::Show(true, nullptr, hasComics ? First : FromClick);
  });
  news.levelPassed.Subscribe(always, [](const LevelData& passed, bool isNewCity) {
    if (isNewCity) MapWindow::ShowAsync(true, First).Forget();
    LevelSplash::Show(false, &passed, First);
  });
}
STARTS_WITH(Game, ListenToLevel())

void LevelSplash::Show(bool isEndOfLevel, const LevelData* passed, WindowPriority priority) {
  bool comparesPlayers = FeaturesDisablingStorage::Get().IsPlayersFakeCompareEnabled();
  (comparesPlayers ? LevelSplashWindow::ShowAsync(isEndOfLevel, passed, priority)
                   : LevelSplashWindowWithFood::ShowAsync(isEndOfLevel, passed, priority))
      .Forget();
}

void LevelSplash::SetMode(bool isEndOfLevel, const LevelData* passed) {
  _isEndOfLevel = isEndOfLevel;
  passedLevelData = passed;
}

void LevelSplash::PreInit() {
  BaseWindow::PreInit();
  auto& levels = LevelHelper::Get();
  auto* level = InterstitialWindow::Get() ? levels.GetNextLevelData() : levels.GetCurrentLevel();
  if (!Manager::Get() || !level) return Hide();
  for (auto& part : {ideal, toNextButton}) part->SetActive(_isEndOfLevel);
  startGO->SetActive(!_isEndOfLevel);
  // Behind the last restaurant the first one opens.
  bool isNewRound = passedLevelData && level->id < passedLevelData->id;
  congratsGO->SetActive(!_isEndOfLevel && !isNewRound);
  for (auto& part : newRoundGO) part->SetActive(!_isEndOfLevel && isNewRound);
  _rewardPanel->SetActive(!_isEndOfLevel && passedLevelData);
  if (!_isEndOfLevel && passedLevelData) ShowPrize();
  LocalContentTools::Get().SetSprite(this, level->icon, *icon).Forget();
  ShowLevel(*level);

  auto& sounds = SoundsManager::Get();
  sounds.PlayOneShotUI(_isEndOfLevel ? AudioClips::WIN_SCREAN : AudioClips::NEW_LEVEL);
  sounds.PlayLoopingSoundUI(AudioClips::FIREWORKS_LOOP, 1);
  sounds.MuffleAmbientSound();
}

void LevelSplash::ShowPrize() {
  auto& passed = *passedLevelData;
  bool isChest = passed.prizeChestId != 0;
  int count = isChest ? passed.prizeChestCount : passed.prizeHardCount;
  _rewardPanel->SetActive(count > 0);
  if (count <= 0) return;
  _rewardCount->SetText(fmt::format("x{}", count));
  _rewardCount->Owner().SetActive(count > 1);
  if (isChest) {
    withheldChests = count;
    auto* chest = ChestStorage::Get().GetObjectByID(passed.prizeChestId);
    if (chest) LocalContentTools::Get().SetSprite(this, chest->icon, *_rewardIcon).Forget();
    ChestsOfHud::Get().WithholdChest(passed.prizeChestId, count);
  } else {
    _rewardIcon->SetSprite(CurrencyStorage::Get().GetRewardSpriteByID(CurrencyType::Hard));
    withheldGems.Add(CurrencyType::Hard, count);
  }
}

void LevelSplash::FlyPrize(Vector2 from, const SpriteRef& sprite) {
  if (withheldChests > 0)
    FlyingChestAnimation::Play(passedLevelData->prizeChestId, withheldChests, from, sprite);
  withheldGems.FlyToHud(from);
}

void LevelSplash::SetPace(float pace) {
  std::vector<Animator*> animators;
  Owner().CollectBelow(animators);
  for (auto* each : animators) each->speed = pace;
}

void LevelSplash::Hurry() {
  constexpr float kPace = 30;
  if (isParty) SetPace(kPace);
}

void LevelSplash::OnPartyEnd() {
  isParty = false;
  SetPace(1);
}

void LevelSplash::OnGoNextClick() {
  if (isParty) return Hurry();
  if (std::exchange(_isNextLevelPressed, true)) return;
  MapWindow::ShowAsync(false, WindowPriority::FromClick).Forget();
  Hide();
}

void LevelSplash::OnHide() {
  Vector2 from = _rewardIcon ? CentreOf(ElementOf(*_rewardIcon)) : Vector2();
  SpriteRef sprite = _rewardIcon ? _rewardIcon->GetSprite() : nullptr;
  BaseWindow::OnHide();
  FlyPrize(from, sprite);
  auto& sounds = SoundsManager::Get();
  sounds.StopLoopingSoundUI(AudioClips::FIREWORKS_LOOP, 1);
  sounds.RevertMuffleAmbientSound();
}

Task<> LevelSplashWindow::ShowAsync(bool isEndOfLevel, const LevelData* passed, WindowPriority priority) {
  co_await OpenInTurn(priority, [=](auto& window) { window.SetMode(isEndOfLevel, passed); });
}

float LevelSplashWindow::GetLevelPassSpeed(int seconds, int level, int benchCount) {
  constexpr float kSecondsOfBench = 200;
  float share = 1 / (float(seconds) / (float(level * benchCount) * kSecondsOfBench) + 1) * 100;
  return float(std::nearbyint(double(share < 10 ? 10 : std::min(share, 99.f))));
}

static std::string Hexadecimal(Colour colour) {
  auto byte = [](float part) { return int(part * 255); };
  return fmt::format("{:02X}{:02X}{:02X}{:02X}", byte(colour.r), byte(colour.g), byte(colour.b),
                     byte(colour.a));
}

void LevelSplashWindow::ShowLevel(const LevelData&) {
  constexpr int LEVEL_PASS_SPEED_LOCAL = 2161;
  levelPassSpeedText->Owner().SetActive(_isEndOfLevel);
  if (!_isEndOfLevel) return;
  auto& player = PlayerUserStorage::Get().GetData();
  int seconds = Utility::GetUnixTime() - player.levelStartTime;
  float percent = GetLevelPassSpeed(seconds, player.level, int(Manager::Get()->benches.size()));
  auto colour = Hexadecimal(LevelPassSpeedColorHelper::GetColor(percent));
  levelPassSpeedText->SetText(Translate(
      LEVEL_PASS_SPEED_LOCAL, {fmt::format("<size=90><color=#{}>{}%</color></size>", colour, percent)}));
}

Task<> LevelSplashWindowWithFood::ShowAsync(bool isEndOfLevel, const LevelData* passed,
                                            WindowPriority priority) {
  co_await OpenInTurn(priority, [=](auto& window) { window.SetMode(isEndOfLevel, passed); });
}

void LevelSplashWindowWithFood::ShowLevel(const LevelData& level) {
  earnedSum->Owner().SetActive(_isEndOfLevel);
  name->Owner().SetActive(!_isEndOfLevel);
  name->SetText(Translate(level.name));
  ShowFood();
  ShowSum(LevelHelper::Get().MyCurrencyProperty().Get());
}

void LevelSplashWindowWithFood::ShowSum(const Currency& sum) {
  constexpr int _earnedLocale = 292;
  earnedSum->SetText(Translate(_earnedLocale, {sum.ToString(), name->GetText()}));
}

void LevelSplashWindowWithFood::CountUp() {
  constexpr float kSeconds = .6f;
  Tween(this).Over(kSeconds, Ease::OutQuad,
                   [this, sum = LevelHelper::Get().MyCurrencyProperty().Get()](float share) {
                     ShowSum(share < 1 ? Currency(sum.type, std::floor(sum.count * share), sum.power) : sum);
                   });
}

void LevelSplashWindowWithFood::ShowFood() {
  constexpr size_t kMany = 6;
  auto& benches = Manager::Get()->benches;
  bool areFew = benches.size() < kMany;
  placeholderSmall->SetActive(_isEndOfLevel && areFew);
  placeholder->SetActive(_isEndOfLevel && !areFew);
  for (auto& bench : benches) {
    auto* food = Templates::Get().Copy(*foodTemplate, areFew ? *placeholderSmall : *placeholder);
    food->FindBelow<SplashFood>()->icon->SetSprite(
        LocalContentTools::Get().GetSpriteSync(this, bench->GetSpritePath()));
  }
  foodTemplate->Destroy();
}
