// A tween moves values over time, step by step:
//
//   Tween(this).To(&alpha, 1, .2f).Wait(.5f).Scale(badge, 0, .3f, Ease::InBack).Call([this] { HideBadge();
//   });
//
// Each step begins when all before it have ended, at that very moment, however long the frames are. The tween
// runs by itself and ends with its owner. Keep a copy to stop it, or await it in a routine or a task:
// co_await Tween(this)...
#pragma once
#include <functional>
#include <memory>
#include <type_traits>

#include "engine/animation/Curve.h"
#include "engine/objects/SceneObject.h"
#include "engine/tasks/Task.h"

class Tween {
 public:
  static constexpr int kForever = 0;

  Tween() = default;  // none: it is over
  explicit Tween(Object* owner);

  // The value must live as long as the owner. It starts from where it is when the step begins.
  template <class T>
  Tween& To(T* value, std::type_identity_t<T> end, float seconds, const Curve& ease = {}) {
    return Over(seconds, ease, [value, end, from = T(), isNew = true](float share) mutable {
      if (isNew) from = *value;
      isNew = false;
      *value = Mix(from, end, share);
    });
  }
  Tween& Move(SceneObject& object, Vector3 position, float seconds, const Curve& ease = {});
  Tween& Turn(SceneObject& object, Quaternion turn, float seconds, const Curve& ease = {});
  Tween& Scale(SceneObject& object, float scale, float seconds, const Curve& ease = {});
  // Shows the step's share, from 0 to 1; back eases go beyond.
  Tween& Over(float seconds, const Curve& ease, std::function<void(float)> show);
  Tween& Wait(float seconds);
  Tween& Call(std::function<void()> call);

  // Before a step: it begins together with the one above it, or at this moment of the tween.
  Tween& Together();
  Tween& At(float seconds);

  // For the whole tween.
  Tween& Repeat(int times = kForever);
  Tween& BackAndForth(int times = kForever);  // ways: two are there and back. Calls are made on the way there
  Tween& InRealTime();                        // goes on while the game is paused
  Tween& OnEnd(std::function<void()> call);

  bool IsRunning() const;
  void Stop() const;    // leaves everything as it is
  void Finish() const;  // jumps to the end, all calls included

  Task<>::End operator co_await() const;  // however it ends

 private:
  struct Script;
  struct Running;
  std::shared_ptr<Script> script;
};
