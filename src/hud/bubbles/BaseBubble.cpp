#include "hud/bubbles/BaseBubble.h"

void BaseBubble::Follow(SceneObject& thing, float height, Vector3 pointOfThing) {
  followsThing = true;
  target = &thing;
  point = pointOfThing;
  shift = {0, -height};
}

void BaseBubble::Follow(Vector3 placeInWorld, float height) {
  followsThing = false;
  target = {};
  point = placeInWorld;
  shift = {0, -height};
}

void BaseBubble::SetPosition() {
  bool isLost = followsThing && (!target || target->IsBeingDestroyed());
  if (isLost) return Owner().Destroy();
  FollowsWorld::SetPosition();
}
