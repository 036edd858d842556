// Who is fed in a seasonal event. The event's table names the template.
#pragma once
#include "engine/ui/Puppet.h"

class ISecondaryEventAnimatedView : public Component {
 public:
  virtual void SetStartState(int currentLevel, int maxLevel) = 0;
  virtual void AnimateByClick() {}
  virtual void AnimateByLevel(int level, int maxLevel) = 0;  // it has just been reached
};

// Sad before its first level, happy from the middle on.
class CatSecondaryEventAnimatedView : public ISecondaryEventAnimatedView {
 public:
  void SetStartState(int currentLevel, int maxLevel) override;
  void AnimateByLevel(int level, int maxLevel) override { SetStartState(level, maxLevel); }

  FIELDS(cat)

 private:
  Routine<> Speak();
  Ref<Puppet> cat;
  std::string mood;
};

// Each level hangs up one thing more.
class ChristmasTreeSecondaryEventAnimatedView : public ISecondaryEventAnimatedView {
 public:
  void SetStartState(int currentLevel, int maxLevel) override;
  void AnimateByClick() override;
  void AnimateByLevel(int level, int maxLevel) override;

  FIELDS(panels, crown, animal)

 private:
  std::vector<Ref<Element>> panels;
  Ref<Animator> crown;
  Ref<Puppet> animal;
};
