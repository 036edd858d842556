#include "tutorial/Tutorial2dArrow.h"

#include <cmath>

#include "engine/animation/Animator.h"
#include "engine/ui/CentreOf.h"
#include "engine/ui/ScreenRoot.h"
#include "engine/ui/Templates.h"
#include "tutorial/HoledScreen.h"
#include "tutorial/TutorialController.h"

COMPONENT(Tutorial2dArrow)

static constexpr float kReach = 34;  // of the finger into what it taps on

Tutorial2dArrow* Tutorial2dArrow::TapOn(Element& track) {
  auto* arrow = CreateArrow(track, int(-kReach), 0);
  if (!arrow) return nullptr;
  arrow->choosesWay = true;
  arrow->SetPosition();
  return arrow;
}

// Names stand above. In the columns at the screen's sides the next button stands below.
Vector2 Tutorial2dArrow::FindWay() const {
  Vector2 screen = ScreenRoot::Get().Size(), hand = canvasGroup->Size();
  auto* column = _track->ParentElement();
  bool isInColumn = column && column->GetLayout().flow == Layout::Column && _track->Size().x < 2 * hand.x;
  if (isInColumn) return {CentreOf(*_track).x < screen.x / 2 ? -1.f : 1.f, 0};
  bool hasRoomBelow = _track->ToCanvas(_track->Size()).y + hand.y < screen.y;
  return {0, hasRoomBelow ? -1.f : 1.f};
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
  Vector2 half = _track->Size() * .5f, edge{half.x - way.x * half.x, half.y - way.y * half.y};
  return _track->ToCanvas(edge) + way * offset.y + Vector2{way.y, -way.x} * offset.x;
}

void Tutorial2dArrow::SetPosition() {
  if (!_track) return Hide();
  if (choosesWay) {  // anew: the element may scroll
    way = FindWay();
    Owner().SetTurn(Quaternion::About({0, 0, 1}, std::atan2(-way.x, way.y) / kDegrees));
  }
  canvasGroup->alpha = HoledScreen::IsWithinReach(*_track) ? 1 : 0;
  Vector2 size = canvasGroup->Size(), middle = Fingertip() - way * (size.y * canvasGroup->Scale().y / 2);
  canvasGroup->PutAt(canvasGroup->ParentElement()->FromCanvas(middle) - size * .5f);
}
