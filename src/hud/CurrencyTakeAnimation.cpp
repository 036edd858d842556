#include "hud/CurrencyTakeAnimation.h"

#include <algorithm>
#include <set>

#include "engine/tasks/Loop.h"
#include "game/money/CurrencyStorage.h"
#include "game/restaurants/RunningLevel.h"
#include "game/rewards/WithheldMoney.h"
#include "hud/CurrencyWidget.h"
#include "level/LevelController.h"
#include "sound/SoundsManager.h"
#include "ui/WindowController.h"

COMPONENT(CurrencyTakeAnimation)

void CurrencyTakeAnimation::Init(CurrencyWidget& widget, double elementCount, bool needWithhold,
                                 std::function<void()> takeAnimationComplete) {
  auto type = widget._type;
  widgetItem = &widget;
  if (needWithhold) {
    WithheldMoney::Withhold(type, elementCount);
    _addAfterWithholdAction = [type, elementCount] { WithheldMoney::Return(type, elementCount); };
  }
  Start(CurrencyStorage::Get().GetSpriteByType(type), elementCount, widget.GetIconPosition(),
        std::move(takeAnimationComplete), {});
}

void CurrencyTakeAnimation::Init(SpriteRef currencySprite, double elementCount, Vector2 endPos,
                                 std::function<void()> takeAnimationComplete, const Way& way) {
  amountAnimGO->SetActive(false);
  Start(std::move(currencySprite), elementCount, endPos, std::move(takeAnimationComplete), way);
}

void CurrencyTakeAnimation::Start(SpriteRef sprite, double elementCount, Vector2 endPos,
                                  std::function<void()> takeAnimationComplete, const Way& way) {
  if (way.isInstant) timeMoveElement = 0;
  for (size_t i = 0; i < glowObjects.size(); ++i) glowObjects[i]->SetActive(int(i) == way.glowIndex);
  _isInEvent = LevelIsInEventState::IsInEvent();
  _takeAnimationComplete = std::move(takeAnimationComplete);
  _showAnim = way.playShowAnim;
  targetPosition = endPos;
  currencyIcon->SetSprite(sprite);
  for (auto& icon : elementsIcons) icon->SetSprite(sprite);
  if (way.alternateCenterIcon) elementsIcons.front()->SetSprite(way.alternateCenterIcon);

  double count = std::max(elementCount, 0.);
  countElements = int(std::min(count, double(elements.size())));
  for (size_t i = size_t(countElements); i < elements.size(); ++i) elements[i]->SetActive(false);
  countCurrency->SetText(Currency::ToString(count, 0));
  animator->SetTrigger(way.useAlternativeFly ? "flyAlt" : "fly");
  // Nobody could see it land.
  WindowController::Get().OnWindowOpened.Subscribe(this, [this](BaseWindow&) { Complete(); });
  LevelController::Get().OnLevelChanged.Subscribe(this, [this] { Complete(); });
}

static void PlaySoundOf(const SpriteRef& sprite) {
  static const std::set<std::string_view> kPrecious{"gem-stone", "thread", "anchor", "cupcake"};
  auto& sounds = SoundsManager::Get();
  std::string_view name = sprite ? std::string_view(sprite->name) : "";
  if (name == "high-voltage") sounds.PlayWithCooldownUI(AudioClips::DOUBLE_MONEY_BOOST_GET, 10);
  if (kPrecious.contains(name)) sounds.PlayWithCooldownUI(AudioClips::TAKE_HARD, 1);
  if (name == "ui-coin") sounds.PlayWithCooldownUI(AudioClips::TakeTips, 1);
}

// Without anything to count a piece sets out, too: hidden, it brings the animation to its end.
Routine<> CurrencyTakeAnimation::StartMove() {
  for (auto& icon : elementsIcons) PlaySoundOf(icon->GetSprite());
  animator->SetTrigger("Leave");
  StartRoutine(Fly(0));
  for (int i = 1; i < countElements; ++i) {
    co_await Seconds(timeBetweenElements);
    StartRoutine(Fly(i));
  }
}

Routine<> CurrencyTakeAnimation::Fly(int index) {
  auto& piece = *elements[size_t(index)];
  Vector3 start = piece.Position();
  Vector2 way = piece.ParentElement()->FromCanvas(targetPosition) - piece.Place() - piece.Size() * .5f;
  Vector3 end{way.x, way.y, 0};
  float endScale = widgetItem ? widgetItem->GetIconSize() / (piece.Size().x * Owner().Scale().x) : 1;
  for (double began = Time::Now(); Time::Now() - began < timeMoveElement; co_await NextFrame()) {
    float share = moveCurve.At(float(Time::Now() - began) / timeMoveElement);
    float scale = Mix(1.f, endScale, share);
    piece.SetPosition(start + (end - start) * share);
    piece.SetScale({scale, scale, 1});
  }
  piece.SetPosition(end);
  Land(piece);
}

void CurrencyTakeAnimation::Land(Element& piece) {
  ReturnWithhold();
  if (widgetItem) Animator::Of(widgetItem->Owner()).SetTrigger("Earned");
  if (_showAnim.empty()) piece.SetActive(false);
  if (++finishedElements < countElements) return;
  if (_showAnim.empty()) return Complete();
  for (size_t i = 1; i < elements.size(); ++i) elements[i]->SetActive(false);
  animator->SetTrigger(_showAnim);
}

void CurrencyTakeAnimation::ReturnWithhold() {
  auto giveBack = std::exchange(_addAfterWithholdAction, {});
  if (giveBack && LevelIsInEventState::IsInEvent() == _isInEvent) giveBack();
}

void CurrencyTakeAnimation::Complete() {
  if (std::exchange(_completed, true)) return;
  ReturnWithhold();
  if (_takeAnimationComplete) _takeAnimationComplete();
  if (!Owner().IsBeingDestroyed()) Owner().Destroy();
}
