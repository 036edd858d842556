// Lets a finger that drags over an element turn figures, each about its own upright axis. Some time later
// they turn back.
#pragma once
#include <vector>

#include "engine/animation/Tween.h"

class Element;
struct Touch;

class SwipeRotate : public Component {
 public:
  float speed = .1f;  // degrees for each unit of the screen, which is 1080 wide
  float waitingTimeToGoBack = 2, goBackTime = 2;
  FIELDS(speed, waitingTimeToGoBack, goBackTime)

  void Init(Element& area, const std::vector<SceneObject*>& characters);

  void OnDisable() override;

 private:
  void Follow(const Touch& touch);
  void GoBack();

  struct Character {
    Ref<SceneObject> object;
    Quaternion rest;
  };
  std::vector<Character> characters;
  int finger = -1;  // that turns them
  Tween goingBack;
};
