#pragma once
#include "engine/ui/ScrollView.h"
#include "events/progress/windows/ProgressEventStageItemView.h"
#include "ui/GameWindow.h"

// All stages of a progress event with their prizes. Those that were completed since the player last looked
// are completed before his eyes.
class ProgressEventStageWindow : public GameWindow<ProgressEventStageWindow> {
 public:
  static Task<> ShowAsync(WindowPriority priority) { co_await Open(priority); }

  WindowType windowType() const override { return WindowType::FullScreen; }
  Element& CloseButtonRect() const { return ElementOf(*closeButton); }

  FIELDS(stageItemViewPrefab, itemViewsContainer, scroll, stageText, timerText)

 private:
  void PreInit() override;
  void MakeItems(int shownStages);
  void ShowStage();
  void OnTick();
  Routine<> ShowCompletedStages(int shownStages);

  std::string stageItemViewPrefab;  // the template of a stage
  Ref<Element> itemViewsContainer;
  Ref<ScrollView> scroll;
  Ref<Text> stageText, timerText;
  std::vector<Ref<ProgressEventStageItemView>> items;
};
