#include "engine/animation/Tween.h"

#include <algorithm>
#include <optional>

#include "engine/base/Run.h"
#include "engine/tasks/Loop.h"

struct Tween::Script {
  struct Step {
    float start, length;
    Curve ease;
    std::function<void(float)> show;
    std::function<void()> call;
    bool isShown = false;  // to its end, in this way

    float End() const { return start + length; }
  };

  Ref<Object> owner;
  std::vector<Step> steps;  // by start
  float length = 0;
  std::optional<float> nextStart;
  float lastStart = 0;
  int waysLeft = 1;
  bool isMirrored = false, isBackwards = false;
  bool isInRealTime = false, isOver = false;
  double began = 0;  // this way
  size_t begun = 0;  // steps
  std::function<void()> onEnd;
  std::optional<TaskSource<>> end;

  double Now() const { return isInRealTime ? Time::RealNow() : Time::Now(); }
  void Add(Step step);
  void Advance();
  void GoTo(float time);
  void Show(float time);
  void ShowBackwards(float time);
  void EndWay();
  void End();
  void Stop();
  double SecondsSince(float moment) const { return std::max(0., Now() - began - moment); }
};

struct Tween::Running {
  std::vector<std::shared_ptr<Script>> scripts;
  // While a call is being made: how long ago its moment was. What the call begins has begun then.
  double late = 0;

  Running() {
    Loop::On(Step::Animation, [this] { Advance(); });
  }
  void Advance() {
    for (size_t i = 0; i < scripts.size(); ++i) {  // a call may begin further tweens
      auto& script = *scripts[i];
      if (!script.owner) script.Stop();
      if (!script.isOver) script.Advance();
    }
    std::erase_if(scripts, [](auto& script) { return script->isOver; });
  }
  void Call(const std::function<void()>& call, double secondsAgo) {
    double before = std::exchange(late, secondsAgo);  // calls may lead to others
    call();
    late = before;
  }
};

// From where the object is when the step begins.
template <class T, class Setter>
static std::function<void(float)> Change(SceneObject& object, T (SceneObject::*get)() const, Setter set,
                                         T end) {
  return [object = Ref(&object), get, set, end, from = T(), isNew = true](float share) mutable {
    if (!object) return;
    if (isNew) from = (object.Get()->*get)();
    isNew = false;
    (object.Get()->*set)(Mix(from, end, share));
  };
}

void Tween::Script::Add(Step step) {
  step.start = nextStart.value_or(length);
  nextStart.reset();
  lastStart = step.start;
  length = std::max(length, step.End());
  auto later = std::ranges::upper_bound(steps, step.start, {}, &Step::start);
  steps.insert(later, std::move(step));
}

void Tween::Script::Advance() {
  while (!isOver && Now() - began >= length) EndWay();
  if (isOver) return;
  GoTo(float(Now() - began));
}

void Tween::Script::EndWay() {
  GoTo(length);
  if (isOver) return;
  if (waysLeft == 1 || length <= 0) return End();
  if (waysLeft != kForever) --waysLeft;
  began += length;
  begun = 0;
  if (isMirrored) isBackwards = !isBackwards;
  for (auto& step : steps) step.isShown = false;
}

void Tween::Script::GoTo(float time) {
  if (isBackwards) return ShowBackwards(length - time);
  while (begun < steps.size() && steps[begun].start <= time) {
    auto& step = steps[begun];
    Show(step.start);  // what runs beside it stands where it belongs at that moment
    ++begun;
    if (!step.call) continue;
    Run::Get<Running>().Call(step.call, SecondsSince(step.start));
    if (isOver) return;
  }
  Show(time);
}

void Tween::Script::Show(float time) {
  for (size_t i = 0; i < begun; ++i) {
    auto& step = steps[i];
    if (step.isShown || !step.show) continue;
    step.isShown = time >= step.End();
    step.show(step.ease.At(step.isShown ? 1 : (time - step.start) / step.length));
  }
}

void Tween::Script::ShowBackwards(float time) {
  for (size_t i = steps.size(); i-- > 0;) {
    auto& step = steps[i];
    if (step.isShown || !step.show || time >= step.End()) continue;
    step.isShown = time <= step.start;
    step.show(step.ease.At(step.isShown ? 0 : (time - step.start) / step.length));
  }
}

void Tween::Script::End() {
  isOver = true;
  Run::Get<Running>().Call(
      [this] {
        if (onEnd) onEnd();
        if (end) end->TrySetResult();
      },
      SecondsSince(length));
}

void Tween::Script::Stop() {
  isOver = true;
  if (end) end->TrySetResult();
}

Tween::Tween(Object* owner) : script(std::make_shared<Script>()) {
  auto& running = Run::Get<Running>();
  script->owner = owner;
  script->began = script->Now() - running.late;
  running.scripts.push_back(script);
}

Tween& Tween::Over(float seconds, const Curve& ease, std::function<void(float)> show) {
  script->Add({.start = 0, .length = seconds, .ease = ease, .show = std::move(show), .call = {}});
  return *this;
}
Tween& Tween::Wait(float seconds) { return Over(seconds, {}, {}); }
Tween& Tween::Call(std::function<void()> call) {
  script->Add({.start = 0, .length = 0, .ease = {}, .show = {}, .call = std::move(call)});
  return *this;
}

Tween& Tween::Move(SceneObject& object, Vector3 position, float seconds, const Curve& ease) {
  return Over(seconds, ease, Change(object, &SceneObject::Position, &SceneObject::SetPosition, position));
}
Tween& Tween::Turn(SceneObject& object, Quaternion turn, float seconds, const Curve& ease) {
  return Over(seconds, ease, Change(object, &SceneObject::Turn, &SceneObject::SetTurn, turn));
}
Tween& Tween::Scale(SceneObject& object, float scale, float seconds, const Curve& ease) {
  Vector3 end{scale, scale, scale};
  return Over(seconds, ease, Change(object, &SceneObject::Scale, &SceneObject::SetScale, end));
}

Tween& Tween::Together() {
  script->nextStart = script->lastStart;
  return *this;
}
Tween& Tween::At(float seconds) {
  script->nextStart = seconds;
  return *this;
}

Tween& Tween::Repeat(int times) {
  script->waysLeft = times;
  return *this;
}
Tween& Tween::BackAndForth(int times) {
  script->isMirrored = true;
  return Repeat(times);
}
Tween& Tween::InRealTime() {
  double elapsed = script->Now() - script->began;
  script->isInRealTime = true;
  script->began = script->Now() - elapsed;
  return *this;
}
Tween& Tween::OnEnd(std::function<void()> call) {
  script->onEnd = std::move(call);
  return *this;
}

bool Tween::IsRunning() const { return script && !script->isOver; }

void Tween::Stop() const {
  if (IsRunning()) script->Stop();
}

void Tween::Finish() const {
  if (!IsRunning()) return;
  auto keptAlive = script;
  keptAlive->GoTo(keptAlive->length);
  if (!keptAlive->isOver) keptAlive->End();
}

Task<>::End Tween::operator co_await() const {
  if (!IsRunning()) return CompletedTask().operator co_await();
  if (!script->end) script->end.emplace();
  return script->end->GetTask().operator co_await();
}
