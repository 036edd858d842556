#pragma once
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "game/events/progress/ProgressEventInvestorStorage.h"
#include "game/rewards/SOStorages.h"
#include "ui/GameWindow.h"

// A level of the event's investor and the tokens he then gives.
class ProgressEventInvestorLevelItemView : public Component {
 public:
  void Configure(const ProgressEventInvestorLevelConfig& level);
  void UseColours(const ProgressEventInvestorLevelColorVo& colours);

  FIELDS(backgroundImage, tokenImage, levelText, countText)

 private:
  Ref<Picture> backgroundImage, tokenImage;
  Ref<Text> levelText, countText;
};

// All his levels; the one that he has stands out.
class ProgressEventInvestorLevelWindow : public GameWindow<ProgressEventInvestorLevelWindow> {
 public:
  static Task<> ShowAsync(WindowPriority priority) { co_await Open(priority); }

  WindowType windowType() const override { return WindowType::WindowMode; }

  FIELDS(tokenName, itemViewPrefab, selectedItemViewPrefab, collectionContainer)

 private:
  void PreInit() override;

  Ref<Text> tokenName;
  std::string itemViewPrefab, selectedItemViewPrefab;  // the templates of a level
  Ref<Element> collectionContainer;
};
