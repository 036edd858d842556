#include "days/WheelOfFortuneWindow.h"

#include <cmath>

#include <fmt/format.h>

#include "app/Ticker.h"
#include "engine/tasks/Loop.h"
#include "engine/ui/CentreOf.h"
#include "engine/ui/Templates.h"
#include "equipment/chests/ChestWindow.h"
#include "game/base/SettingsStorage.h"
#include "game/days/WheelOfFortuneStorage.h"
#include "game/days/WheelOfFortuneUserStorage.h"
#include "game/level/LevelHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/rewards/KitElementSprite.h"
#include "game/rewards/WithheldMoney.h"
#include "game/texts/Localization.h"
#include "sound/SoundsManager.h"

COMPONENT(WheelOfFortuneWindow)

static Quaternion Clockwise(float degrees) { return Quaternion::About({0, 0, 1}, degrees); }

Task<> WheelOfFortuneWindow::ShowAsync(WindowPriority priority) {
  if (!co_await Open(priority)) co_return;
  SoundsManager::Get().PlayLoopingSoundUI(AudioClips::SHINING_LOOP, 1);
}

void WheelOfFortuneWindow::OnHide() {
  GameWindow::OnHide();
  SoundsManager::Get().StopLoopingSoundUI(AudioClips::SHINING_LOOP, 1);
}

void WheelOfFortuneWindow::PreInit() {
  GameWindow::PreInit();
  rotationConditionText->SetText(
      Utility::Translate(WheelOfFortuneStorage::Get().GetRotationConditionLocalizationId()));
  for (auto& effect : disableButtonEffects) effect->SetActive(false);
  InitElements();
  UpdateView();
  Ticker::OnTick().Subscribe(this, [this] { UpdateView(); });
}

void WheelOfFortuneWindow::OnBecomeTopWindowAgain() {
  GameWindow::OnBecomeTopWindowAgain();
  UpdateView();
}

// Lines and pins lie over all sectors.
void WheelOfFortuneWindow::InitElements() {
  auto sectors = WheelOfFortuneStorage::Get().GetAllElements(-1);
  _elementAngle = 360.f / float(std::max<size_t>(sectors.size(), 1));
  float radius = _ring->GetLayout().size[0].value / 2;
  for (size_t i = 0; i < sectors.size(); ++i) {
    float angle = _elementAngle * float(i), border = angle + _elementAngle / 2;
    auto* sector = Templates::Get().Copy(*_elementPrefab, *_elementsContainer);
    sector->Owner().SetTurn(Clockwise(angle));
    sector->Init(*sectors[i], _elementAngle);
    sector->Line().SetParent(*_linesContainer);
    sector->Line().SetTurn(Clockwise(border));
    _allElements.push_back(sector);

    auto* pin = Templates::Get().Copy(*_pinPrefab, *_ring);
    float turn = border * std::numbers::pi_v<float> / 180;
    pin->SetPosition({radius * std::sin(turn), radius * (1 - std::cos(turn)), 0});
    _allPins.push_back(pin);
  }
  _elementPrefab->Owner().Destroy();
  _pinPrefab->Destroy();
  for (auto* above : {&*_linesContainer, &*_ring}) above->BringToFront();
  ActivateClosest(0);
}

void WheelOfFortuneWindow::UpdateView() {
  constexpr int kSpins = 664, kNextSpinIn = 665, kFreeSpinIn = 1220, kHour = 3600;
  auto& record = *WheelOfFortuneUserStorage::Get().GetDataOrCreateNew(-1, true);
  bool canTurn = WheelOfFortuneHelper::CanTurn(), hasFree = WheelOfFortuneHelper::HasFreeSpins();
  bool hasSpins = hasFree || record.countAvailable > 0;
  rotationConditionText->Owner().SetActive(!canTurn);
  _rotateText->SetActive(canTurn && hasSpins);
  _noRotationText->SetActive(canTurn && !hasSpins);
  _freeSpins->SetActive(hasFree);
  _adSpins->SetActive(!hasFree);
  _freeSpinButtonDisabledBackground->SetActive(!canTurn);
  if (!isRotating) _freeSpinButton->SetInteractable(canTurn);

  bool isFree = false;
  int left = WheelOfFortuneHelper::GetCoolDownTime(record, isFree);
  auto time = left < kHour ? Utility::GetMinSecTime(left) : Utility::GetLocalizeTime(left);
  _time->SetText(Utility::Translate(isFree ? kFreeSpinIn : kNextSpinIn, {time}));
  _time->Owner().SetActive(left > 0);  // else more spins come with the free one
  auto spins = fmt::format("{}/{}", record.countAvailable, WheelOfFortuneStorage::Get().GetMaxAdWatchCount());
  _count->SetText(Utility::Translate(kSpins, {spins}));
  InitAdButton();
}

void WheelOfFortuneWindow::InitAdButton() {
  int most = WheelOfFortuneStorage::Get().GetMaxAdWatchCount();
  int left = WheelOfFortuneUserStorage::Get().GetDataOrCreateNew(-1, true)->countAvailable;
  int watched = WheelOfFortuneHelper::CanTurn() ? std::max(0, most - left) : most;
  _adButton->Init(this, [this] { RotateForVideo(); }, {.currentWatchCount = watched, .maxWatchCount = most});
}

void WheelOfFortuneWindow::RotateWheel() {
  if (isRotating || !WheelOfFortuneHelper::CanTurn() || !WheelOfFortuneHelper::HasFreeSpins()) return;
  StartRoutine(Rotation(WheelOfFortuneHelper::Spin(true)));
}

// The window may have been closed during the video.
void WheelOfFortuneWindow::RotateForVideo() {
  auto spin = WheelOfFortuneHelper::Spin(false);
  if (IsAlive() && !isRotating) StartRoutine(Rotation(std::move(spin)));
}

void WheelOfFortuneWindow::SetButtonsEnabled(bool areEnabled) {
  _canClose = areEnabled;
  _rotationButtons->SetActive(areEnabled);
  _adSkipButton->alpha = areEnabled ? 1 : 0;
  for (auto& button : _disableButtons) button->isInteractable = areEnabled;
  for (auto& effect : disableButtonEffects) effect->SetActive(!areEnabled);
}

Routine<> WheelOfFortuneWindow::Rotation(WheelOfFortuneSpin spin) {
  constexpr double kRewardIsSeen = 1, kUntilButtonsReturn = 1.7;
  isRotating = true;
  WithheldMoney money;
  money.Add(spin.prize);
  if (spin.money > 0) money.Add(CurrencyType::Soft, spin.money);
  SetButtonsEnabled(false);
  SoundsManager::Get().PlayOneShotUI(AudioClips::START_WHEEL_SPIN);
  co_await Turn(WheelOfFortuneHelper::DrawRestingAngle(spin.index, int(_allElements.size())));

  SoundsManager::Get().PlayOneShotUI(AudioClips::FORTUNE_WHEEL_REWARD);
  if (spin.prize.rewardType == KitElementType::Chest) {
    ChestWindow::ShowPrize(spin.prize);
  } else {
    ShowReward(spin);
    co_await Seconds(kRewardIsSeen);
    money.FlyToHud(CentreOf(ElementOf(*_rewardIcon)));
  }
  isRotating = false;
  UpdateView();
  co_await Seconds(kUntilButtonsReturn);
  SetButtonsEnabled(true);
  UpdateView();
}

// At each pin the pointer is pushed aside and swings back.
Routine<> WheelOfFortuneWindow::Turn(float angle) {
  constexpr float kPushed = 60, kPinTouches = 5, kSkippedRest = 1;
  auto& wheels = WheelOfFortuneStorage::Get();
  const float way = 360.f * float(wheels.GetSpinCount()) + angle, seconds = float(wheels.GetRotationTime());
  const float swing = wheels.GetPointerResetTime();
  auto& player = PlayerUserStorage::Get();
  skip->SetActive(player.GetWheelOfFortuneWatchesCount() >
                  SettingsStorage::Get().GetWheelOfFortuneCountForShowSkip());
  _skipClicked = false;
  int pinsPassed = 0;
  float sincePin = swing;
  for (float left = seconds; left > 0; left -= Time::Delta()) {
    if (_skipClicked && left > kSkippedRest) left = kSkippedRest;
    if (left <= kSkippedRest) skip->SetActive(false);
    float turned = (1 - _wheelRotationEase.At(left / seconds)) * way;
    float pins = turned / _elementAngle + .5f;
    if (int(pins) > pinsPassed) {
      pinsPassed = int(pins);
      sincePin = 0;
      SoundsManager::Get().PlayOneShotUI(AudioClips::FORTUNE_WHEEL_SPIN_1);
    }
    TurnTo(turned);
    float untilPin = (std::ceil(pins) - pins) * _elementAngle;
    float pushed = std::max(1 - untilPin / kPinTouches, 1 - sincePin / swing);
    _pointer->SetTurn(Clockwise(-kPushed * std::clamp(pushed, 0.f, 1.f)));
    co_await NextFrame();
    sincePin += Time::Delta();
  }
  TurnTo(way);
  _pointer->SetTurn({});
}

void WheelOfFortuneWindow::TurnTo(float angle) {
  _elementsContainer->SetTurn(Clockwise(angle));
  for (auto& pin : _allPins) pin->SetTurn(Clockwise(-angle));
  ActivateClosest(angle);
}

void WheelOfFortuneWindow::ActivateClosest(float angle) {
  int count = int(_allElements.size()), passed = int(std::lround(angle / _elementAngle)) % std::max(count, 1);
  for (int i = 0; i < count; ++i) _allElements[size_t(i)]->SetActive((i + passed) % count == 0);
}

void WheelOfFortuneWindow::ShowReward(const WheelOfFortuneSpin& spin) {
  bool isTime = spin.prize.rewardType == KitElementType::SkipTime;
  _rewardHard->Owner().SetActive(!isTime);
  _rewardSkipTimeContainer->SetActive(isTime);
  _rewardHard->SetText(fmt::format("+{}", spin.prize.count));
  _rewardTime->SetText(Utility::GetLocalizeTime(spin.prize.count));
  _rewardSoftWidget->InitRewardCount(spin.money, CurrencyType::Soft);
  if (isTime) {
    _rewardIcon->SetSprite(std::string_view(spin.prize.icon));
  } else {
    _rewardIcon->SetSprite(Utility::GetKitElementSprite(spin.prize));
  }
  animator->SetTrigger("Reward");
}
