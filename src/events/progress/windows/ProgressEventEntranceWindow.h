#pragma once
#include "engine/ui/Text.h"
#include "ui/GameWindow.h"

// Invites to the progress event that runs: what can be won, how long there is, and the way in.
class ProgressEventEntranceWindow : public GameWindow<ProgressEventEntranceWindow> {
 public:
  static Task<> ShowAsync(WindowPriority priority);

  WindowType windowType() const override { return WindowType::WindowMode; }

  FIELDS(timerText, buttonText, eventRewardManyItemsContainer, eventRewardLittleItemsContainer, rewardPrefab)
  OPERATIONS(OnAcceptClick)

 private:
  void PreInit() override;
  void OnTick();
  void OnAcceptClick();

  Ref<Text> timerText, buttonText;
  Ref<Element> eventRewardManyItemsContainer, eventRewardLittleItemsContainer;
  std::string rewardPrefab;  // the template of a reward
};
