#pragma once
#include "engine/ui/Bar.h"
#include "engine/ui/ScrollView.h"
#include "modules/windows_management/WindowModel.h"
#include "season/BattlePassOpenWindowContext.h"
#include "season/BattlePassRewardRow.h"
#include "season/rules/BattlePassProgressContext.h"
#include "season/rules/BattlePassRewardContext.h"
#include "shop/slots/ShopBuyButton.h"

class BattlePassWindowController : public WindowModel<> {
 public:
  void Construct(CurrentBattlePass& season, BattlePassProgressContext& progress,
                 BattlePassRewardContext& rewards, BattlePassOpenWindowContext& windows,
                 IGlobalAppState& globalAppState);
  void OnSetViewComplete() override;

  CurrentBattlePass& Season() const { return *season; }
  void TapReward(BattlePassTrack track, int level);  // takes it, offers its track, or tells what it is
  void OpenBuyPremium(BattlePassTrack track) { windows->ShowBuyPremiumWindow(track).Forget(); }
  void OpenBuyPoints() { windows->ShowBuyPointWindow().Forget(); }
  void OpenHelp() { windows->ShowTutorialWindow().Forget(); }
  bool HasPointsForAd() const { return progress->CountAdsLeft() > 0 && progress->SecondsUntilNextAd() == 0; }
  int SecondsLeft() const;  // of the season

 private:
  CurrentBattlePass* season = nullptr;
  BattlePassProgressContext* progress = nullptr;
  BattlePassRewardContext* rewards = nullptr;
  BattlePassOpenWindowContext* windows = nullptr;
  IGlobalAppState* globalAppState = nullptr;
};

struct BattlePassWindowViewContext : WindowViewContext {
  bool HightlightSkin = false;  // the prize that the player came for
};

// The season's levels with their prizes. What was reached since the last look opens before the player's eyes.
class BattlePassWindowView : public WindowView<BattlePassWindowController, BattlePassWindowViewContext> {
 public:
  Element& PointIconTransform() const { return *pointIconTranform; }
  Element& GetInfoButton() const { return *tutorialButton; }

  FIELDS(progressAnimationDuration, newLevelAnimationDuration, preAnimationScrollDuration, rewardRow,
         finalRewardRow, rewardsContainer, rewardsScrollRect, rewardsFader, finalRewardFader,
         finalDividerWithLock, cagesToDisable, normalTrackBuyButton, eliteTrackBuyButton,
         normalTrackButtonObject, eliteTrackButtonObject, buyPointButton, buyPointButtonImage,
         buyPointButtonImageDisabledMaterial, freeGo, currentLevelText, progressText, progressFillImage,
         starsParticleRectTransform, dailyLimitText, timerText, tutorialButton, pointIconTranform,
         skinHighlightAnimator)
  OPERATIONS(BuyNormalTrack, BuyEliteTrack, BuyPoints, ShowHelp)

 private:
  void PreInit() override;
  void Init() override;

  void MakeRows();
  void Add(BattlePassRewardRow& row);
  void ShowTracks();
  void ShowClaimed(BattlePassTrack track, int level);
  void ShowOpened(int level);  // all levels up to this one, and no other
  void ShowClosed(float level);
  void ShowEverySecond();

  Routine<> Follow();
  Routine<> ShowNewPoints();
  Routine<> FillTo(float points);
  void ShowPoints(float points);
  Routine<> OpenLevel(int level);
  float PlaceOf(int level) const;  // to which the list scrolls for it
  float RowHeight() const;

  void BuyNormalTrack() { Model->OpenBuyPremium(BattlePassTrack::Normal); }
  void BuyEliteTrack() { Model->OpenBuyPremium(BattlePassTrack::Elite); }
  void BuyPoints() { Model->OpenBuyPoints(); }
  void ShowHelp() { Model->OpenHelp(); }

  std::shared_ptr<BattlePassUserData> record;
  std::shared_ptr<BattlePassData> pass;
  std::vector<BattlePassRewardRow*> rows;  // the first level's first
  int shownLevel = 0;                      // on the bar, with these points
  float shownPoints = 0;

  float progressAnimationDuration = .5f, newLevelAnimationDuration = 1, preAnimationScrollDuration = .5f;
  Ref<BattlePassRewardRow> rewardRow, finalRewardRow;
  Ref<Element> rewardsContainer, rewardsFader, finalRewardFader, finalDividerWithLock;
  std::vector<Ref<Element>> cagesToDisable;
  Ref<ScrollView> rewardsScrollRect;
  Ref<ShopBuyButton> normalTrackBuyButton, eliteTrackBuyButton;
  Ref<Element> normalTrackButtonObject, eliteTrackButtonObject;
  Ref<Button> buyPointButton;
  Ref<Picture> buyPointButtonImage;
  SpriteRef buyPointButtonImageDisabledMaterial;
  Ref<Element> freeGo, tutorialButton, pointIconTranform, starsParticleRectTransform;
  Ref<Text> currentLevelText, progressText, dailyLimitText, timerText;
  Ref<Bar> progressFillImage;
  Ref<Animator> skinHighlightAnimator;
};
