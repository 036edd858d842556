#include "engine/animation/Animator.h"

#include <algorithm>

#include "engine/animation/ObjectMover.h"
#include "engine/base/Log.h"
#include "engine/base/Run.h"
#include "engine/tasks/Loop.h"

COMPONENT(Animator)

// All that are active.
struct Animators {
  std::vector<Animator*> all;
  float lastShare = 0;

  Animators() {
    Loop::On(Step::Animation, [this] {
      for (size_t i = 0; i < all.size(); ++i) {
        if (auto* animator = all[i]; animator && !(animator->isStill && !animator->hasNews)) {
          animator->Advance(animator->isInRealTime ? Time::RealDelta() : Time::Delta());
        }
      }
      std::erase(all, nullptr);
    });
    // What was set after the animation step must not show an unmoved object for a frame.
    Loop::On(Step::Layout, [this] {
      for (size_t i = 0; i < all.size(); ++i) {
        if (all[i] && all[i]->hasNews) all[i]->Advance(0);
      }
    });
  }
};

void Animator::FindPropertiesAnew() {
  knowsProperties = false;
  moved.clear();
  isShown = hasNews = true;
}

Animator& Animator::Of(SceneObject& object) {
  auto* animator = object.Find<Animator>();
  return animator ? *animator : object.Add<Animator>();
}

double Animator::Now() const { return isInRealTime ? Time::RealNow() : Time::Now(); }

void Animator::Use(std::shared_ptr<const AnimatorPlan> given) {
  Forget();
  FindPropertiesAnew();
  playing = {};
  plan = std::move(given);
  parameters.assign(plan->parameters.size(), 0);
  hasNews = true;
}

void Animator::OnEnable() {
  constexpr float kGoldenRatio = .618034f;  // its multiples spread evenly
  auto& animators = Run::Get<Animators>();
  animators.all.push_back(this);
  animators.lastShare = std::fmod(animators.lastShare + kGoldenRatio, 1.f);
  share = animators.lastShare;
  hasNews = true;
}

void Animator::OnDisable() {
  std::ranges::replace(Run::Get<Animators>().all, this, nullptr);
  Forget();
}

void Animator::Forget() {
  for (auto& layer : playing) layer = {.flagged = layer.flagged};
  started.clear();
  unshown = 0;
  isShown = true;
  bool hasMoved = false;
  for (auto& one : moved) {
    if (one.mover || one.shown != one.property.rest) {
      one.property.set(one.property.rest);
      hasMoved = true;
    }
    one = {.property = one.property, .shown = one.property.rest};
  }
  if (hasMoved) TellMoved();
}

template <class F>
void Animator::ForAllBelow(F action) {
  action(*this);
  auto Visit = [&](auto& self, SceneObject& object) -> void {
    for (auto* child : object.Children()) {
      if (!child->IsActive()) continue;
      for (auto& component : child->Components()) {
        if (&component->Type() == &Type()) action(static_cast<Animator&>(*component));
      }
      self(self, *child);
    }
  };
  Visit(Visit, Owner());
}

void Animator::SetTrigger(std::string_view name) {
  ForAllBelow([&](Animator& animator) { animator.Play(name); });
}

void Animator::SetFloat(std::string_view name, float value) {
  ForAllBelow([&](Animator& animator) {
    auto* known = animator.FindParameter(name);
    if (!known) return;
    *known = value;
    animator.hasNews = true;
  });
}

float* Animator::FindParameter(std::string_view name) {
  if (!plan) return nullptr;
  auto found = std::ranges::find(plan->parameters, name);
  return found == plan->parameters.end() ? nullptr : &parameters[size_t(found - plan->parameters.begin())];
}

// Besides what conditions do with it, a state of that name plays while the flag is on, and those of +name and
// !name begin when it changes.
void Animator::SetBool(std::string_view name, bool value) {
  ForAllBelow([&](Animator& animator) {
    auto* known = animator.FindParameter(name);
    if (known && (*known != 0) != value) animator.Play((value ? '+' : '!') + std::string(name));
  });
  SetFloat(name, value);
  ForAllBelow([&](Animator& animator) {
    if (!animator.plan) return;
    for (size_t i = 0; i < animator.plan->layers.size(); ++i) {
      auto& flagged = animator.playing[i].flagged;
      for (auto& state : animator.plan->layers[i]) {
        if (state.isAutomatic || state.name != name || value == (flagged == &state)) continue;
        flagged = value ? &state : nullptr;
        animator.hasNews = true;
      }
    }
  });
}

void Animator::Play(std::string_view state) { Start(state, false); }
void Animator::Queue(std::string_view state) { Start(state, true); }

void Animator::Start(std::string_view name, bool waitsForEnd) {
  if (!plan) return;
  for (size_t layer = 0; layer < plan->layers.size(); ++layer) {
    for (auto& state : plan->layers[layer]) {
      if (state.name != name) continue;
      started.push_back({layer, &state, waitsForEnd, Now()});
      hasNews = true;
    }
  }
}

std::string_view Animator::StateName(size_t layer) const {
  auto* state = playing[layer].state;
  return state ? std::string_view(state->name) : "";
}

std::string_view Animator::ClipName(size_t layer) const {
  auto* state = playing[layer].state;
  return state ? std::string_view(state->clip.name) : "";
}

float Animator::Progress(size_t layer) const {
  auto& now = playing[layer];
  return now.state ? std::clamp(now.time / now.state->clip.seconds, 0.f, 1.f) : 0;
}

void Animator::Advance(float seconds) {
  if (!plan) return;
  const auto kept = plan;  // a moment may give another one
  const bool hadNews = std::exchange(hasNews, false);
  const auto goOn = [&](float time) {
    for (size_t i = 0; i < kept->layers.size() && plan == kept; ++i) {
      if (hadNews) ChooseAutomatic(i);  // only what was set can change it
      GoOn(i, time * speed);
    }
    if (plan == kept) EnterStarted();
  };
  if (started.empty()) {
    goOn(seconds);
  } else {  // what was started meanwhile begins then; what plays goes on until then
    const float sinceThen = std::min(seconds, float(Now() - started.front().at));
    auto later = std::exchange(started, {});
    goOn(seconds - sinceThen);
    if (plan != kept) return;
    started = std::move(later);
    EnterStarted();
    goOn(sinceThen);
  }
  if (plan != kept) return;
  if (!knowsProperties) FindProperties();
  unshown += seconds * speed;
  isShown = false;
  isStill = HasEnded() && unshown > kept->blendSeconds;
  if (!waitsForLook) Show();
}

bool Animator::HasEnded() const {
  return std::ranges::all_of(playing, [](auto& now) { return !now.state || now.hasEnded; });
}

void Animator::GoOn(size_t index, float seconds) {
  auto& now = playing[index];
  while (now.state && !now.hasEnded) {
    auto& clip = now.state->clip;
    bool hasMoment = now.nextMoment < clip.moments.size();
    float next = clip.seconds * (hasMoment ? clip.moments[now.nextMoment].at : 1);
    float pace = now.state->pace < 0 ? 1 : parameters[size_t(now.state->pace)] / now.state->usualPace;
    float wait = std::max(0.f, next - now.time);
    bool isReached = wait <= seconds * pace;
    float spent = !isReached ? seconds : wait > 0 ? wait / pace : 0;
    now.time = isReached ? next : now.time + spent * pace;
    now.age += spent;
    seconds -= spent;
    if (!isReached) return;
    if (!hasMoment) {
      EndRound(index);
    } else if (auto call = FindOperation(Owner(), clip.moments[now.nextMoment++].call)) {
      call({});
    }
    EnterStarted();
  }
}

bool Animator::MayPlay(const AnimatorState& state) const {
  return std::ranges::all_of(state.conditions, [&](auto& condition) {
    float value = parameters[condition.parameter];
    if (condition.comparison == '=') return value == condition.value;
    return condition.comparison == '<' ? value < condition.value : value > condition.value;
  });
}

void Animator::ChooseAutomatic(size_t index) {
  auto& now = playing[index];
  auto* chosen = now.flagged;
  for (auto& state : plan->layers[index]) {
    if (!chosen && state.isAutomatic && MayPlay(state)) chosen = &state;
  }
  if (chosen == now.automatic) return;
  bool wasPlaying = now.state == now.automatic;
  now.automatic = chosen;
  if (chosen || wasPlaying) Enter(index, chosen);
}

void Animator::EndRound(size_t index) {
  auto& now = playing[index];
  auto* ended = now.state;
  now.hasEnded = !ended->clip.loops;
  now.time = now.hasEnded ? ended->clip.seconds : 0;
  now.nextMoment = 0;
  stateEnded.Raise(ended->name);
  if (now.state != ended) return;
  if (!now.queue.empty()) {
    auto* next = now.queue.front();
    now.queue.erase(now.queue.begin());
    Enter(index, next);
  } else if (now.hasEnded && !ended->then.empty()) {
    SetTrigger(ended->then);
  } else if (now.hasEnded && now.automatic && now.automatic != ended) {
    Enter(index, now.automatic);
  }
}

void Animator::EnterStarted() {
  if (started.empty()) return;
  for (auto& [layer, state, waitsForEnd, at] : std::exchange(started, {})) {
    auto& now = playing[layer];
    if (!MayPlay(*state)) continue;
    if (waitsForEnd && now.state && !now.hasEnded) {
      now.queue.push_back(state);
    } else if (now.state != state || !state->clip.loops) {  // a loop that plays goes on
      now.queue.clear();
      Enter(layer, state);
    }
  }
}

void Animator::Enter(size_t index, const AnimatorState* state) {
  auto& now = playing[index];
  auto* left = std::exchange(now.state, state);
  now.hasEnded = false;
  now.nextMoment = 0;
  now.number = ++lastNumber;
  now.time = now.age = 0;
  if (state) {
    now.time = StartOf(state->clip);
    auto& moments = state->clip.moments;
    float share = now.time / state->clip.seconds;
    while (now.nextMoment < moments.size() && moments[now.nextMoment].at < share) ++now.nextMoment;
  }
  if (left) stateLeft.Raise(left->name);
  if (state) stateEntered.Raise(state->name);
}

float Animator::StartOf(const Clip& clip) const {
  if (clip.beginsAnywhere) return clip.seconds * share;
  if (clip.secondsEach <= 0) return 0;
  return -clip.secondsEach * float(std::min<size_t>(Owner().SiblingIndex(), size_t(clip.mostInTurn)));
}

void Animator::FindProperties() {
  knowsProperties = waitsForLook = true;
  if (!plainObject) plainObject = std::make_unique<ObjectMover>(Owner());
  targets.clear();
  if (auto* self = dynamic_cast<Animatable*>(&Owner())) targets.push_back(self);
  for (auto& component : Owner().Components()) {
    if (auto* one = dynamic_cast<Animatable*>(component.get())) targets.push_back(one);
  }
  targets.push_back(plainObject.get());
  for (auto& name : plan->properties) {
    std::optional<Animatable::Property> found;
    for (auto* target : targets) {
      if (found) break;
      found = target->FindProperty(name);
      if (found) waitsForLook &= target->WaitsForLook(*this);
    }
    if (!found) {
      Log::Error("'{}' has nothing called {} that an animation could move", Owner().name, name);
      found = {[](float) {}, 0};
    }
    moved.push_back({.property = *found, .shown = found->rest});
  }
}

void Animator::Show() {
  if (std::exchange(isShown, true)) return;
  float seconds = std::exchange(unshown, 0.f);
  bool hasMoved = false, isBlending = false;
  for (size_t i = 0; i < moved.size(); ++i) {
    hasMoved |= ShowProperty(i, seconds);
    isBlending |= moved[i].blending > 0;
  }
  isStill = !isBlending && HasEnded();
  if (hasMoved) TellMoved();
}

void Animator::TellMoved() {
  for (auto* target : targets) target->OnAnimated();
}

bool Animator::ShowProperty(size_t index, float seconds) {
  auto& one = moved[index];
  float value = one.property.rest, age = 0;
  uint32_t mover = 0;
  for (size_t i = plan->layers.size(); i-- > 0;) {
    auto& now = playing[i];
    if (!now.state || now.state->tracks[index] < 0) continue;
    auto& clip = now.state->clip;
    value = clip.tracks[size_t(now.state->tracks[index])].curve.At(now.time / clip.seconds);
    mover = now.number;
    age = now.age;
    break;
  }
  bool isNew = mover != one.mover;
  if (isNew) {
    one.mover = mover;
    one.offset = one.shown - value;
    one.blending = 1;
    seconds = age;
  }
  one.blending = plan->blendSeconds > 0 ? std::max(0.f, one.blending - seconds / plan->blendSeconds) : 0;
  value += one.offset * one.blending * one.blending * (3 - 2 * one.blending);
  if (value == one.shown && !isNew) return false;
  one.shown = value;
  one.property.set(value);
  return true;
}
