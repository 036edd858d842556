// Darkens all but what the player shall tap, and catches every other touch. It stands above all windows, so
// it never stays without a way on: it is there exactly while a hole leads to something that can be tapped. A
// window that opens over it, such as the loader, has the screen to itself.
#pragma once
#include "engine/ui/FollowsWorld.h"
#include "engine/ui/HoledShade.h"
#include "ui/WindowController.h"

// The bright frame of a hole. It closes in on it, and then breathes.
class ScreenHole : public FollowsWorld {
 public:
  void Frame(HoledShade& shade, Object& target);
  Object* Target() const { return framed.Get(); }
  void SetPosition() override;

 private:
  Ref<HoledShade> shade;
  Ref<Object> framed;
};

class HoledScreen : public Component, public TutorialHole {
 public:
  // What the player could tap if nothing were dark: it shows, and no other window lies over it.
  static bool IsWithinReach(Element& target);
  static bool IsWithinReach(Collider& target);

  template <class T>  // an element or a collider
  void AddHole(T& target) {
    RemoveHole(target);
    _screen->AddHole(target);
    Open({&target, [&target] { return IsWithinReach(target); }, {}});
  }
  void RemoveHole(Object& target);
  void Clear();

  bool IsTutorialHoleCut() override { return _screen->Owner().IsActive(); }
  void OnLateFrame() override { Show(); }

  Ref<HoledShade> _screen;
  Ref<Element> _holesRoot;
  Ref<ScreenHole> _holeTemplate;
  FIELDS(_screen, _holesRoot, _holeTemplate)

 private:
  struct Hole {
    Ref<Object> target;
    std::function<bool()> isWithinReach;
    Ref<ScreenHole> frame;
  };
  void Open(Hole hole);
  void Show();

  std::vector<Hole> holes;
};
