// A prize on the way through a restaurant, and a check once it is the player's.
#pragma once
#include "engine/animation/Animator.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "game/restaurants/LevelProgressAwardsStorage.h"

class LevelProgressAward : public Component {
 public:
  void Init(const LevelProgressAwardData& row);
  void SetCompleteState() { Show(false, true); }
  void SetDisabledState() { Show(false, false); }  // it flies to the player
  void SetCompleted();                             // and has arrived

  const LevelProgressAwardData* AwardData() const { return row; }
  Vector2 IconPosition() const;

  Ref<Animator> _animator;
  Ref<Element> _defaultState, _completeState;
  Ref<Picture> _icon;
  Ref<Text> _count;
  FIELDS(_animator, _defaultState, _completeState, _icon, _count)

 private:
  void Show(bool isDefault, bool isComplete);
  const LevelProgressAwardData* row = nullptr;
};
