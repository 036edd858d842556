#include "engine/ui/SwipeRotate.h"

#include "engine/input/Touches.h"
#include "engine/ui/ScreenRoot.h"

COMPONENT(SwipeRotate)

void SwipeRotate::Init(Element& area, const std::vector<SceneObject*>& given) {
  bool isFirst = characters.empty();
  OnDisable();
  characters.clear();
  for (auto* character : given) characters.push_back({character, character->Turn()});
  if (!isFirst) return;
  area.catchesTouches = true;
  Touchable::Of(area).touched.Subscribe(this, [this](const Touch& touch) {
    finger = touch.finger;
    goingBack.Stop();
  });
  Touches::Get().changed.Subscribe(this, [this](const Touch& touch) {
    if (touch.finger == finger) Follow(touch);
  });
}

void SwipeRotate::Follow(const Touch& touch) {
  if (touch.phase == Touch::Ended || touch.phase == Touch::Cancelled) return GoBack();
  float degrees = touch.movement.x / ScreenRoot::Get().PixelsPerUnit() * speed;
  for (auto& character : characters) {
    if (character.object)
      character.object->SetTurn(Quaternion::About({0, 1, 0}, degrees) * character.object->Turn());
  }
}

void SwipeRotate::GoBack() {
  finger = -1;
  goingBack = Tween(this);
  goingBack.Wait(waitingTimeToGoBack);
  for (auto& character : characters) {
    if (character.object) goingBack.Turn(*character.object, character.rest, goBackTime).Together();
  }
}

void SwipeRotate::OnDisable() {
  finger = -1;
  goingBack.Stop();
  for (auto& character : characters) {
    if (character.object) character.object->SetTurn(character.rest);
  }
}
