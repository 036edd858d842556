// Stands over the restaurant where the player is: its task, and once that is done its prize.
#pragma once
#include "engine/animation/Animator.h"
#include "engine/tasks/Signal.h"
#include "engine/ui/Button.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"

class MapLevel;

class MapLevelBubble : public Component {
 public:
  void Init(MapLevel& level);
  Task<> Show();  // ends with its clip
  void Close();

  bool IsOpened() const { return isOpened; }
  Button& ClaimButton() const { return *_claimButton; }

  void OnLateFrame() override;

  FIELDS(_animator, _levelName, _task, _rewardContainer, _rewardIcon, _rewardCount, _claimButton,
         _claimButtonText, _incompleteState, _completeState, _pointer, _claimButtonImage)
  OPERATIONS(ShowAnimationEnd, CloseAnimationEnd)

 private:
  void ShowPrize();
  void ShowAnimationEnd() { OnShowAnimationEnd.Send(); }
  void CloseAnimationEnd() { Owner().SetActive(false); }

  Ref<Animator> _animator;
  Ref<Text> _levelName, _task, _rewardCount, _claimButtonText;
  Ref<Element> _rewardContainer, _incompleteState, _completeState, _pointer;
  Ref<Picture> _rewardIcon, _claimButtonImage;
  Ref<Button> _claimButton;
  Ref<MapLevel> _followObject;
  bool isOpened = false;
  Signal<> OnShowAnimationEnd;
};
