// A surprise that nobody tells of: the gulls of a harbour dance for whoever taps them in the right order,
// without long pauses. Each that is in its turn glitters.
#pragma once
#include <vector>

#include "engine/objects/SceneObject.h"

class EasterEggController : public Component {
 public:
  static constexpr int timeToReset = 5;  // seconds without a tap
  static void HideInLevels();            // from now on, where there are enough gulls

  void Hide(std::vector<Ref<SceneObject>> things);  // in their order
  void Click(size_t element);
  bool IsComplete() const { return index >= elements.size(); }
  void Reset() { index = 0; }

 private:
  Routine<> PlaySurprise();

  std::vector<Ref<SceneObject>> elements;
  size_t index = 0;  // so many right taps in a row
  int lastClickTime = 0;
};
