#include "tutorial/Tutorial2dArrow.h"

#include "engine/animation/Animator.h"
#include "engine/ui/ScreenRoot.h"
#include "engine/ui/Templates.h"
#include "tutorial/HoledScreen.h"
#include "tutorial/TutorialController.h"

COMPONENT(Tutorial2dArrow)

static constexpr float kReach = 34;  // of the finger into what it taps on

Tutorial2dArrow* Tutorial2dArrow::TapOn(Element& track) {
  auto* arrow = CreateArrow(track, int(-kReach), 0);
  if (!arrow) return nullptr;
  float bottom = track.ToCanvas(track.Size()).y + arrow->canvasGroup->Size().y;
  arrow->isBelow = bottom < ScreenRoot::Get().Size().y;
  if (arrow->isBelow) arrow->Owner().SetTurn(Quaternion::About({0, 0, 1}, 180));
  arrow->SetPosition();
  return arrow;
}

Tutorial2dArrow* Tutorial2dArrow::CreateArrow(Element& track, int verticalOffset, int horizontalOffset) {
  auto& layer = TutorialController::Get()->Owner();
  auto* arrow = Templates::Get().Create<Tutorial2dArrow>("Tutorial2dArrow", layer);
  if (!arrow) return nullptr;
  arrow->_track = &track;
  arrow->offset = {float(horizontalOffset), -float(verticalOffset)};
  arrow->canvasGroup->isTouchable = false;
  arrow->canvasGroup->Rebuild();
  arrow->SetPosition();
  Animator::Of(arrow->Owner()).SetTrigger("Open");
  return arrow;
}

Vector2 Tutorial2dArrow::Fingertip() const {
  Vector2 size = _track->Size();
  return isBelow ? _track->ToCanvas({size.x / 2, size.y}) - offset
                 : _track->ToCanvas({size.x / 2, 0}) + offset;
}

void Tutorial2dArrow::SetPosition() {
  if (!_track) return Hide();
  canvasGroup->alpha = HoledScreen::IsWithinReach(*_track) ? 1 : 0;
  Vector2 size = canvasGroup->Size();
  canvasGroup->PutAt(canvasGroup->ParentElement()->FromCanvas(Fingertip()) -
                     Vector2{size.x / 2, isBelow ? 0 : size.y});
}
