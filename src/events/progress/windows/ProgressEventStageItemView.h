#pragma once
#include "engine/ui/Bar.h"
#include "engine/ui/Effect.h"
#include "engine/ui/Text.h"
#include "equipment/rewards/RewardViews.h"
#include "game/rewards/SOStorages.h"

// One stage of a progress event. Its looks lie on top of each other: done, in progress, locked; the upper
// ones fade away.
class ProgressEventStageItemView : public Component {
 public:
  enum class State { Completed, Available, NotAvailable };

  void Configure(const ProgressEventConfig& event, const ProgressEventStageConfig& stage);
  void SetState(State state);

  Routine<> PlayCompleteAnimation();
  Routine<> PlayUnlockAnimation();

  FIELDS(availablePanel, notAvailablePanel, checkMarkImage, topLine, bottomLine, stageNumberText,
         availableText, notAvailableText, backgroundImage, leftBackgroundImage, lockImage, fillImage,
         starParticles, rewardView)
  OPERATIONS(OnAnimationCompleted)

 private:
  void UseColours(const ProgressEventStageColorVo& colours);
  void ShowProgress();
  Routine<> Play(std::string_view trigger);
  void OnAnimationCompleted() { isMoving = false; }

  int number = 0;
  double goal = 0;
  bool isMoving = false;

  Ref<Element> availablePanel, notAvailablePanel, checkMarkImage;
  std::vector<Ref<Element>> topLine, bottomLine;  // lead to the stages before and after
  std::vector<Ref<Text>> stageNumberText;
  Ref<Text> availableText, notAvailableText;
  std::vector<Ref<Picture>> backgroundImage, leftBackgroundImage;
  Ref<Picture> lockImage;
  Ref<Bar> fillImage;
  Ref<Effect> starParticles;
  Ref<ProgressEventStageRewardView> rewardView;
};
