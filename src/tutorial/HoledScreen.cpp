#include "tutorial/HoledScreen.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/render/Collider.h"
#include "engine/ui/Templates.h"
#include "hud/buttons/LockedButtonController.h"
#include "quests/QuestWidget.h"

COMPONENT(ScreenHole)
COMPONENT(HoledScreen)

void ScreenHole::Frame(HoledShade& of, Object& target) {
  shade = &of;
  framed = &target;
  Owner().SetActive(true);
  Animator::Of(Owner()).SetTrigger("CloseHole");
}

void ScreenHole::SetPosition() {
  if (!framed) return;
  auto& element = ElementOf(*this);
  Rectangle box = shade->HoleOver(*framed);
  element.PutAt({box.x, box.y});
  if (element.Size() == Vector2{box.width, box.height}) return;
  element.SetWidth(box.width);
  element.SetHeight(box.height);
}

bool HoledScreen::IsWithinReach(Element& target) {
  return target.IsActiveInTree() && target.AlphaInTree() > 0 &&
         target.FindAbove<BaseWindow>() == WindowController::Get().ActiveWindow();
}
bool HoledScreen::IsWithinReach(Collider& target) {
  return target.IsActive() && !WindowController::Get().AnyWindowIsOpened();
}

void HoledScreen::Open(Hole hole) {
  hole.frame = Templates::Get().Copy(*_holeTemplate, *_holesRoot);
  hole.frame->Frame(*_screen, *hole.target);
  holes.push_back(std::move(hole));
  Show();
}

void HoledScreen::RemoveHole(Object& target) {
  _screen->RemoveHole(target);
  std::erase_if(holes, [&](auto& hole) {
    if (hole.target.Get() != &target) return false;
    hole.frame->Owner().Destroy();
    return true;
  });
  Show();
}

void HoledScreen::Clear() {
  _screen->Clear();
  for (auto& hole : std::exchange(holes, {})) hole.frame->Owner().Destroy();
  Show();
}

void HoledScreen::Show() {
  bool leadsOn = std::ranges::any_of(holes, [](auto& hole) { return hole.target && hole.isWithinReach(); });
  if (leadsOn == IsTutorialHoleCut()) return;
  _screen->Owner().SetActive(leadsOn);
  if (leadsOn) LockedButtonController::Get().HideCurrentSoonPanel();
  auto isQuest = [](auto& hole) {
    auto* target = dynamic_cast<Element*>(hole.target.Get());
    return target && target->FindAbove<QuestWidget>();
  };
  auto* quest = QuestWidget::Get();  // makes room, unless it is the lesson
  if (quest && std::ranges::none_of(holes, isQuest)) leadsOn ? quest->Hide() : quest->TryShow();
}
