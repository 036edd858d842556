// One sentence of a lesson over a thing in the level. There is one at a time, in the middle of the screen; a
// tap on it is one on the thing. It makes room for a bench's bubble, for crates that want a tap and for what
// another lesson says in the dark, and is away while it would hang behind the balances.
#pragma once
#include "engine/objects/Scene.h"
#include "engine/ui/Text.h"
#include "hud/bubbles/BaseBubble.h"

class TutorialBubble : public BaseBubble, public Published<TutorialBubble> {
 public:
  using Tap = std::function<void()>;
  static void Show(SceneObject& thing, Vector3 pointOfThing, Tap tap, int text,
                   std::vector<std::string> arguments = {});
  static void Clear();

  void OnClick() { tap(); }
  void SetPosition() override;

  Ref<Text> _text;
  Ref<Element> triangle;  // points at the thing
  float _yOffset = 0;
  FIELDS(_text, triangle, _yOffset)
  OPERATIONS(OnClick)

 private:
  void SetText();
  bool HasRoom() const;

  Tap tap;
  int _local = 0;
  std::vector<std::string> _arg;
};
