// A value that tells when it changes.
#pragma once
#include "engine/base/Event.h"

template <class T>
class Observable {
 public:
  using Handler = typename Event<const T&>::Handler;

  Observable() = default;
  explicit Observable(T value) : value(std::move(value)) {}

  const T& Get() const { return value; }
  operator const T&() const { return value; }
  Observable& operator=(T next) {
    Set(std::move(next));
    return *this;
  }
  void Set(T next) {
    if (value == next) return;
    SetAndNotify(std::move(next));
  }
  // Tells even when the value is the same as before.
  void SetAndNotify(T next) {
    value = std::move(next);
    Notify();
  }
  void Notify() const { changed.Raise(value); }

  // The handler hears the current value at once, then every change.
  Subscription Subscribe(Handler handler) const {
    auto subscription = changed.Subscribe(handler);
    handler(value);
    return subscription;
  }
  void Subscribe(Subscriber* owner, Handler handler) const { owner->Keep(Subscribe(std::move(handler))); }
  Subscription SubscribeToChanges(Handler handler) const { return changed.Subscribe(std::move(handler)); }
  void SubscribeToChanges(Subscriber* owner, Handler handler) const {
    changed.Subscribe(owner, std::move(handler));
  }

 private:
  T value{};
  mutable Event<const T&> changed;  // who may only read the value may still listen
};

// One handler for several observables: it runs at once, then whenever any of them changes.
template <class... T>
void SubscribeToAll(Subscriber* owner, std::function<void()> handler, const Observable<T>&... sources) {
  (sources.SubscribeToChanges(owner, [handler](const T&) { handler(); }), ...);
  handler();
}
