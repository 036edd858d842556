// Plain events. A handler may leave, join or destroy the event's owner while the event is raised.
#pragma once
#include <cstdint>
#include <functional>
#include <memory>
#include <utility>
#include <vector>

#include "engine/base/Mistakes.h"

// Ends with itself: who drops it hears nothing more.
class [[nodiscard]] Subscription {
 public:
  Subscription() = default;
  explicit Subscription(std::function<void()> end) : end(std::move(end)) {}
  Subscription(Subscription&& other) noexcept : end(std::exchange(other.end, nullptr)) {}
  Subscription& operator=(Subscription&& other) noexcept {
    std::swap(end, other.end);
    return *this;
  }
  ~Subscription() { End(); }
  void End() {
    if (auto last = std::exchange(end, nullptr)) last();
  }

 private:
  std::function<void()> end;
};

// Whoever subscribes with itself as the owner: its subscriptions end with it.
class Subscriber {
 public:
  void Keep(Subscription subscription) { kept.push_back(std::move(subscription)); }
  void EndSubscriptions() { std::exchange(kept, {}).clear(); }

 private:
  std::vector<Subscription> kept;
};

template <class... A>
class Event {
 public:
  using Handler = std::function<void(A...)>;

  Event() = default;
  Event(const Event&) = delete;
  ~Event() { EndSubscriptions(); }

  Subscription Subscribe(Handler handler) {
    if (!state) state = std::make_shared<State>();
    uint64_t id = ++state->lastId;
    state->entries.push_back({id, std::make_shared<Handler>(std::move(handler))});
    return Subscription([weak = std::weak_ptr(state), id] {
      if (auto state = weak.lock()) state->Remove(id);
    });
  }
  void Subscribe(Subscriber* owner, Handler handler) { owner->Keep(Subscribe(std::move(handler))); }

  // Those who joined while it is raised hear it the next time; those who left no more.
  void Raise(A... values) const {
    auto state = this->state;
    if (!state) return;
    ++state->raising;
    for (size_t i = 0, count = state->entries.size(); i < count; ++i) {
      auto handler = state->entries[i].handler;
      if (handler) Mistakes::Contain("a handler of an event", [&] { (*handler)(values...); });
    }
    if (--state->raising == 0) std::erase_if(state->entries, [](auto& entry) { return !entry.handler; });
  }
  void EndSubscriptions() {
    auto last = std::exchange(state, nullptr);
    if (!last) return;
    std::vector<std::shared_ptr<Handler>> handlers;  // go last: their captures may hold this event's owner
    for (auto& entry : last->entries) handlers.push_back(std::move(entry.handler));
  }
  bool HasSubscribers() const {
    if (!state) return false;
    for (auto& entry : state->entries) {
      if (entry.handler) return true;
    }
    return false;
  }

 private:
  struct Entry {
    uint64_t id;
    std::shared_ptr<Handler> handler;
  };
  struct State {
    std::vector<Entry> entries;
    uint64_t lastId = 0;
    int raising = 0;

    void Remove(uint64_t id) {
      for (size_t i = 0; i < entries.size(); ++i) {
        if (entries[i].id != id) continue;
        auto handler = std::move(entries[i].handler);  // goes last: its captures may hold this event's owner
        entries[i].handler = nullptr;
        if (!raising) entries.erase(entries.begin() + std::ptrdiff_t(i));
        return;
      }
    }
  };
  std::shared_ptr<State> state;
};
