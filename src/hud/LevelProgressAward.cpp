#include "hud/LevelProgressAward.h"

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

Vector2 LevelProgressAward::IconPosition() const {
  auto& element = static_cast<Element&>(Owner());
  return element.ToCanvas(element.Size() * .5f);
}
