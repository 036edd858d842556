// Cancellation: a source cancels, its tokens tell. Copies share one state.
#pragma once
#include "engine/base/Event.h"

class CancellationToken {
 public:
  CancellationToken() = default;  // is never cancelled

  bool IsCancelled() const { return state && state->isCancelled; }
  // Runs the handler on cancellation, at once if that has already happened.
  Subscription Register(std::function<void()> handler) const {
    if (!state) return {};
    if (!state->isCancelled) return state->cancelled.Subscribe(std::move(handler));
    handler();
    return {};
  }

 private:
  friend class CancellationSource;
  struct State {
    bool isCancelled = false;
    Event<> cancelled;
  };
  std::shared_ptr<State> state;
};

class CancellationSource {
 public:
  CancellationSource() { token.state = std::make_shared<CancellationToken::State>(); }
  // Cancelled with the given token; cancelling this source does not touch the token.
  explicit CancellationSource(const CancellationToken& linked) : CancellationSource() {
    link = linked.Register([state = token.state] { Cancel(*state); });
  }

  void Cancel() { Cancel(*std::shared_ptr(token.state)); }
  const CancellationToken& Token() const { return token; }

 private:
  static void Cancel(CancellationToken::State& state) {
    if (std::exchange(state.isCancelled, true)) return;
    state.cancelled.Raise();
  }
  CancellationToken token;
  Subscription link;
};
