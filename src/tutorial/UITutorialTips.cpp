#include "tutorial/UITutorialTips.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/ui/CentreOf.h"
#include "engine/ui/Look.h"
#include "engine/ui/ScreenRoot.h"
#include "game/texts/Localization.h"
#include "tutorial/HoledScreen.h"

COMPONENT(UITutorialTips)

void UITutorialTips::Init(Element& pinnedObject, int locale, bool isBottomArrow, int verticalOffset) {
  _pinnedObject = &pinnedObject;
  _isBottomArrow = isBottomArrow;
  _verticalOffset = verticalOffset;
  myText->SetText(Utility::Translate(locale));
  bottomTriangle->SetActive(isBottomArrow);
  topTriangle->SetActive(!isBottomArrow);
  Owner().SetActive(true);
  Animator::Of(Owner()).SetTrigger("Open");
}

// The triangle goes on pointing at the element where the screen's edge holds the gull back.
void UITutorialTips::SetPosition() {
  if (!_pinnedObject) return Hide();
  constexpr float kTriangle = 56;
  static const float kEdge = Look::Get().Number("space", "screenEdge");
  auto& panel = ElementOf(*this);
  panel.alpha = HoledScreen::IsWithinReach(*_pinnedObject) ? 1 : 0;
  Vector2 size = panel.Size(), pinned = _pinnedObject->Size();
  Vector2 edge = _pinnedObject->ToCanvas({pinned.x / 2, _isBottomArrow ? 0 : pinned.y});
  float away = kTriangle + float(_verticalOffset);
  float y = _isBottomArrow ? edge.y - away - size.y : edge.y + away;
  float wanted = edge.x - size.x / 2;
  float x = std::clamp(wanted, kEdge, std::max(kEdge, ScreenRoot::Get().Size().x - size.x - kEdge));
  panel.PutAt({x, y});
  for (auto& triangle : {bottomTriangle, topTriangle}) triangle->SetPosition({wanted - x, 0, 0});
}
