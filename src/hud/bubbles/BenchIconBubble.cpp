#include "hud/bubbles/BenchIconBubble.h"

#include "engine/animation/Animator.h"
#include "engine/base/Time.h"
#include "engine/render/ModelLibrary.h"
#include "game/benches/DishOfTheDayUserStorage.h"
#include "hud/bubbles/BubbleLayerController.h"
#include "level/LevelNews.h"
#include "level/benches/Bench.h"

COMPONENT(BenchIconBubble)

void BenchIconBubble::Show(Bench& bench) {
  auto* kind = bench.plan.sign ? "BenchIconBubble" : "BenchIconAlternativeBubble";
  if (auto* bubble = BubbleLayerController::Make<BenchIconBubble>(kind)) bubble->Init(bench);
}

BenchIconBubble* BenchIconBubble::Of(const Bench& bench) {
  std::vector<BenchIconBubble*> signs;
  BubbleLayerController::Get()->Owner().CollectBelow(signs);
  auto found = std::ranges::find(signs, &bench, [](auto* sign) { return sign->bench.Get(); });
  return found == signs.end() ? nullptr : *found;
}

void BenchIconBubble::Init(Bench& of) {
  bench = &of;
  _prevBenchLvl = of.Lvl();
  Follow(of.Owner(), 0, of.plan.bubble * ModelLibrary::Get().Scale());
  Owner().SetSiblingIndex(0);  // behind what moves
  for (auto& icon : {_icon, _disabledIcon}) {
    if (icon) icon->SetSprite(of.GetSpritePath());
  }
  ElementOf(*_disabledIcon).alpha = disabledIconAlpha;
  _disabledIcon->material = Material::Grey;
  LevelNews::Get().benchClicked.Subscribe(this, [this](Bench& clicked) {
    if (&clicked == bench.Get()) Animator::Of(Owner()).SetTrigger("tap");
  });
}

void BenchIconBubble::OnClick() { LevelNews::Get().benchClicked.Raise(*bench); }

void BenchIconBubble::OnFrame() {
  if (!bench) return;
  bool isOpened = bench->isOpened();
  if (bench->Lvl() != _prevBenchLvl) AnimateLevel();
  pin->SetActive(bench->CanUpgrade());
  _hotIcon->SetActive(DishOfTheDayUserStorage::Get().IsDishHot(bench->Id()));
  if (backOpened) backOpened->SetActive(isOpened);
  backNotOpened->SetActive(!isOpened);
  if (_icon) _icon->Owner().SetActive(isOpened);
  _disabledIcon->Owner().SetActive(!isOpened);
}

// Many levels at once are one hop.
void BenchIconBubble::AnimateLevel() {
  constexpr double kPause = 0.2;
  if (Time::Now() - _lastTimeAnimate <= kPause) return;
  _lastTimeAnimate = Time::Now();
  _prevBenchLvl = bench->Lvl();
  Animator::Of(Owner()).SetTrigger("action");
  particleTemplate->Play();
}
