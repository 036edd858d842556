#include "hud/LevelProgressAward.h"

#include "engine/ui/CentreOf.h"

COMPONENT(LevelProgressAward)

void LevelProgressAward::Init(const LevelProgressAwardData& award) {
  row = &award;
  _icon->SetSprite(award.icon);
  _count->Owner().SetActive(award.count > 1);
  _count->SetText(std::to_string(award.count));
  Show(true, false);
}

void LevelProgressAward::Show(bool isDefault, bool isComplete) {
  _defaultState->SetActive(isDefault);
  _completeState->SetActive(isComplete);
}

void LevelProgressAward::SetCompleted() {
  SetCompleteState();
  _animator->SetTrigger("Done");
}

Vector2 LevelProgressAward::IconPosition() const { return CentreOf(ElementOf(*this)); }
