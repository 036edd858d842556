#include "tutorial/TutorialBubble.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/ui/ScreenRoot.h"
#include "game/texts/Localization.h"
#include "hud/HUDView.h"
#include "hud/bubbles/BubbleLayerController.h"
#include "level/Manager.h"
#include "level/benches/Bench.h"
#include "ui/LocaliztionLabel.h"
#include "ui/WindowController.h"

COMPONENT(TutorialBubble)

void TutorialBubble::Show(SceneObject& thing, Vector3 pointOfThing, Tap tap, int text,
                          std::vector<std::string> arguments) {
  Clear();
  auto* bubble = BubbleLayerController::Make<TutorialBubble>();
  if (!bubble) return;
  bubble->tap = std::move(tap);
  bubble->_local = text;
  bubble->_arg = std::move(arguments);
  bubble->SetText();
  LocaliztionLabel::switchLang().Subscribe(bubble, [bubble] { bubble->SetText(); });
  bubble->Follow(thing, bubble->_yOffset, pointOfThing);
  Animator::Of(bubble->Owner()).SetTrigger("Open");
}

void TutorialBubble::Clear() {
  if (auto* bubble = Get()) bubble->Owner().Destroy();
}

void TutorialBubble::SetText() { _text->SetText(Utility::Translate(_local, _arg)); }

bool TutorialBubble::HasRoom() const {
  auto& balances = ElementOf(*HUDView::Get()->currencyWidgets);
  bool hasCrate =
      std::ranges::any_of(Manager::Get()->benches, [](auto& bench) { return bench->HaveBoxes(); });
  return ElementOf(*this).Place().y > balances.ToCanvas(balances.Size()).y && !hasCrate &&
         !BubbleLayerController::Get()->BenchBubbleIsActive() && !TutorialHole::Get().IsTutorialHoleCut();
}

void TutorialBubble::SetPosition() {
  constexpr float kCorner = 60;
  BaseBubble::SetPosition();
  if (Owner().IsBeingDestroyed()) return;
  auto& element = ElementOf(*this);
  element.BringToFront();  // orders and clocks come up later
  element.isTouchable = HasRoom();
  for (auto* part : element.Children()) static_cast<Element*>(part)->alpha = element.isTouchable ? 1 : 0;
  float middle = (ScreenRoot::Get().Size().x - element.Size().x) / 2, aside = element.Place().x - middle;
  float most = element.Size().x / 2 - kCorner;
  triangle->SetPosition({std::clamp(aside, -most, most), 0, 0});
  element.PutAt({middle, element.Place().y});
}
