#include "days/EasterEggController.h"

#include "engine/animation/Animator.h"
#include "engine/input/Touchable.h"
#include "engine/render/Collider.h"
#include "engine/tasks/Loop.h"
#include "game/base/ServerTime.h"
#include "game/base/StartsWith.h"
#include "level/Level.h"
#include "level/LevelController.h"
#include "level/PlayEffect.h"
#include "sound/SoundsManager.h"

STARTS_WITH(Level, EasterEggController::HideInLevels())

static constexpr const char* kGull = "gull";

// Then it looks around as before.
static void Move(SceneObject& gull, std::string_view movement) {
  auto& animator = Animator::Of(gull);
  animator.Play(movement);
  animator.Queue(kGull);
}

static void HideInLevel() {
  constexpr size_t kEnough = 3;
  auto& level = Level::Get()->Owner();
  std::vector<Ref<SceneObject>> gulls;
  for (auto* thing : level.Children()) {
    if (thing->name == kGull) gulls.push_back(thing);
  }
  if (gulls.size() >= kEnough) level.AddChild("surprise").Add<EasterEggController>().Hide(std::move(gulls));
}

void EasterEggController::HideInLevels() {
  struct Levels : Subscriber {
    Levels() { LevelController::Get().OnLevelGameObjectLoaded.Subscribe(this, HideInLevel); }
  };
  Run::Get<Levels>();
}

// A gull is small: the air around it counts too.
void EasterEggController::Hide(std::vector<Ref<SceneObject>> things) {
  constexpr float kReach = .6f;
  elements = std::move(things);
  for (size_t i = 0; i < elements.size(); ++i) {
    elements[i]->Add<Collider>().box = {{-kReach, -kReach / 2, -kReach}, {kReach, kReach, kReach}};
    Touchable::Of(*elements[i]).clicked.Subscribe(this, [this, i](const Touch&) { Click(i); });
  }
}

void EasterEggController::Click(size_t element) {
  if (IsComplete()) return;
  int now = Utility::GetUnixTime();
  if (lastClickTime != 0 && now - timeToReset > lastClickTime) index = 0;
  lastClickTime = now;
  bool isInTurn = element == index;
  index = isInTurn ? index + 1 : 1;  // a wrong one may be the first of a new row
  Move(*elements[element], "gullHop");
  SoundsManager::Get().PlayOneShotUI(AudioClips::BUTTON_CLICK);
  if (isInTurn) PlayEffect("sparkles", *elements[element]);
  if (IsComplete()) StartRoutine(PlaySurprise());
}

Routine<> EasterEggController::PlaySurprise() {
  constexpr double kDanceSeconds = 3;
  SoundsManager::Get().PlayOneShotUI(AudioClips::TASK_COMPLETE);
  for (auto& gull : elements) {
    Move(*gull, "gullDance");
    PlayEffect("confetti", *gull);
  }
  co_await Seconds(kDanceSeconds);
  Reset();
}
