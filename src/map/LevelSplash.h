// A big moment: a restaurant is complete, or the next one begins. The template lets the party go on; a tap
// brings the rest of it at once. What the passed restaurant has brought is the player's already; the HUD
// counts it when this window has gone and it has flown there.
#pragma once
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "game/restaurants/LevelStorage.h"
#include "game/rewards/WithheldMoney.h"
#include "ui/GameWindow.h"

class LevelSplash : public BaseWindow {
 public:
  // At the end of the level that is played, or after one that was passed. Which splash, the settings say.
  static void Show(bool isEndOfLevel, const LevelData* passedLevelData, WindowPriority priority);

  WindowType windowType() const override { return WindowType::WindowMode; }
  bool canCloseWindowByEsc() const override { return false; }
  void OnHide() override;

  SHARED_FIELDS(BaseWindow, icon, ideal, toNextButton, congratsGO, newRoundGO, startGO, _rewardPanel,
                _rewardCount, _rewardIcon)
  SHARED_OPERATIONS(BaseWindow, OnGoNextClick, Hurry, OnPartyEnd)

 protected:
  void PreInit() override;
  void SetMode(bool isEndOfLevel, const LevelData* passed);
  virtual void ShowLevel(const LevelData& level) = 0;

  bool _isEndOfLevel = false;

 private:
  void OnGoNextClick();
  void Hurry();
  void OnPartyEnd();
  void SetPace(float pace);
  void ShowPrize();
  void FlyPrize(Vector2 from, const SpriteRef& sprite);

  Ref<Picture> icon, _rewardIcon;
  Ref<Element> ideal, toNextButton, congratsGO, startGO, _rewardPanel;
  Ref<Text> _rewardCount;
  std::vector<Ref<Element>> newRoundGO;
  const LevelData* passedLevelData = nullptr;  // whose prize is shown
  WithheldMoney withheldGems;
  int withheldChests = 0;
  bool _isNextLevelPressed = false, isParty = true;
};

// With the player's pace among others.
class LevelSplashWindow : public GameWindow<LevelSplashWindow, LevelSplash> {
 public:
  static Task<> ShowAsync(bool isEndOfLevel, const LevelData* passedLevelData, WindowPriority priority);
  // In percent: the longer it took for its benches, the fewer were slower.
  static float GetLevelPassSpeed(int seconds, int level, int benchCount);

  FIELDS(levelPassSpeedText)

 private:
  void ShowLevel(const LevelData& level) override;

  Ref<Text> levelPassSpeedText;
};

class SplashFood : public Component {
 public:
  Ref<Picture> icon;
  FIELDS(icon)
};

// With the restaurant's dishes and what it has earned.
class LevelSplashWindowWithFood : public GameWindow<LevelSplashWindowWithFood, LevelSplash> {
 public:
  static Task<> ShowAsync(bool isEndOfLevel, const LevelData* passedLevelData, WindowPriority priority);

  FIELDS(foodTemplate, placeholder, placeholderSmall, earnedSum, name)
  OPERATIONS(CountUp)

 private:
  void ShowLevel(const LevelData& level) override;
  void ShowFood();
  void ShowSum(const Currency& sum);
  void CountUp();

  Ref<Element> foodTemplate, placeholder, placeholderSmall;
  Ref<Text> earnedSum, name;
};
