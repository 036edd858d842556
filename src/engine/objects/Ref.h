// Ref<T> refers to something that lives on its own, such as a scene object, and reads empty once that is
// gone. It is as cheap as a pointer; use it for every link that does not own. Whoever goes through an empty
// one gets an exception that names the type; the game logs it and goes on.
#pragma once
#include <cstdint>
#include <type_traits>

#include "engine/base/TypeName.h"

class Object {
 public:
  Object();
  Object(const Object&) = delete;
  Object& operator=(const Object&) = delete;
  virtual ~Object();

  bool IsAlive() const { return place; }

 protected:
  void EndLife();  // from here on every Ref to it is empty, though its memory may stay for a while

 private:
  template <class>
  friend class Ref;
  static uint32_t LifeIn(uint32_t place) { return lives[place]; }
  static const uint32_t* lives;  // the number of each place's present life
  uint32_t place;                // 0: its life is over
};

[[noreturn]] void ThrowIsGone(std::string_view type);

template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(T* target) : target(target) {
    if (!target || !target->Object::IsAlive()) return;
    place = static_cast<Object*>(target)->place;
    life = Object::LifeIn(place);
  }
  template <class U>
    requires std::is_convertible_v<U*, T*>
  Ref(const Ref<U>& other) : target(other.target), place(other.place), life(other.life) {}

  T* Get() const { return Object::LifeIn(place) == life ? target : nullptr; }
  T* operator->() const { return &**this; }
  T& operator*() const {
    T* found = Get();
    if (!found) ThrowIsGone(TypeName<T>());
    return *found;
  }
  explicit operator bool() const { return Get(); }
  friend bool operator==(const Ref& a, const Ref& b) { return a.Get() == b.Get(); }

 private:
  template <class>
  friend class Ref;
  T* target = nullptr;
  uint32_t place = 0, life = 1;  // in place 0 nothing ever lives
};
