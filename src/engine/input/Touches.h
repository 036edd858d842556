// All fingers on the screen, and what each of them holds. The interface is asked first for what lies under a
// finger, then the world behind it.
#pragma once
#include <memory>
#include <vector>

#include "engine/base/Time.h"
#include "engine/input/Touch.h"
#include "engine/input/Touchable.h"

class TouchLayer {
 public:
  virtual ~TouchLayer() = default;
  virtual SceneObject* ObjectAt(Vector2 position) = 0;
  // False: the object takes fingers, but nothing happens.
  virtual bool IsInteractive(SceneObject&) const { return true; }
};

class Touches {
 public:
  Touches();
  static Touches& Get();

  TouchLayer* elements = nullptr;
  TouchLayer* world = nullptr;
  bool hasMultiTouch = true;  // false: one finger at a time, others are ignored until they are lifted
  float dragDistance = 10;    // how far a finger may tremble before it drags, in pixels

  // Every change of every finger, also of those that the interface takes: for the level's camera.
  Event<const Touch&> changed;

  size_t Count() const { return contacts.size(); }
  const Touch* First() const { return contacts.empty() ? nullptr : &contacts.front()->touch; }
  bool IsOverElements(Vector2 position) const { return elements && elements->ObjectAt(position); }

  // Gives a finger to a Touchable that will not wait for it to move. Who takes it as it comes down loses it
  // again if it then moves in a direction that somebody else follows.
  void BeginDrag(int finger, Touchable& touchable);

  // What the system reports; see SystemEvents, and Finger for tests.
  void Press(int finger, Vector2 position, double time = Time::RealNow());
  void Move(int finger, Vector2 position, double time = Time::RealNow());
  void Lift(int finger, Vector2 position, double time = Time::RealNow());
  void CancelAll();
  void TurnWheel(Vector2 position, float notches);

 private:
  friend class Touchable;
  struct Contact {
    Touch touch;
    std::vector<Ref<Touchable>> under;  // what it came down on, the innermost first
    Ref<Touchable> pressed, dragged;
    bool isOnPressed = false, wasHeld = false;
    bool isCaught = false;  // dragged since it came down, in no direction yet
    double holdsAt = 0;
  };
  using TouchEvent = Event<const Touch&> Touchable::*;

  struct Click {
    Ref<Touchable> taker;
    Vector2 position;
    double time = -1e9;  // when it was heard
  };

  std::shared_ptr<Contact> Find(int finger) const;
  std::vector<Ref<Touchable>> TouchablesAt(Vector2 position) const;
  bool IsInteractive(Touchable& touchable) const;
  void Tell(Ref<Touchable> touchable, TouchEvent event, const Touch& touch) const;

  bool IsSecondTap(Ref<Touchable> taker, Vector2 position, double time) const;
  void Advance(Touch& touch, Touch::Phase phase, Vector2 position, double time) const;
  void SetOnPressed(Contact& contact, bool isOn);
  void LookForDrag(Contact& contact);
  void End(int finger, Touch::Phase phase, Vector2 position, double time);
  void RepeatHolds();
  void LetGoOf(Touchable& touchable);

  Click lastClick;
  std::vector<std::shared_ptr<Contact>> contacts;  // shared: a handler may end the contact that it hears of
  Subscriber subscriber;
};
