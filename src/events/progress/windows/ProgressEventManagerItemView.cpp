#include "events/progress/windows/ProgressEventManagerItemView.h"

#include <fmt/format.h>

#include "events/progress/windows/ProgressEventManagerWindow.h"
#include "game/events/progress/MainProgressEventManagerController.h"
#include "game/events/progress/ProgressEventManagerUserStorage.h"
#include "game/level/LevelHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/rewards/ManagerLook.h"
#include "game/texts/Localization.h"

COMPONENT(ProgressEventManagerItemView)

namespace Managers = MainProgressEventManagerController;

void ProgressEventManagerItemView::Configure(const ProgressEventManagerConfig& manager) {
  config = &manager;
  ManagerLook look(manager.id);
  iconImage->SetSprite(look.view.icon);
  specializationImage->SetSprite(look.view.specializationIcon);
  cardIcon->SetSprite(look.rarity.cardIcon);
  descriptionText->SetText(Utility::Translate(manager.specializationLocalizationId));
  Refresh();
  ProgressEventManagerUserStorage::Get().GetById(manager.id)->OnSomethingChanged.Subscribe(this, [this] {
    Refresh();
  });
  PlayerUserStorage::Get().OnEventTokenChanged.Subscribe(this, [this](const Currency&) { ShowPin(); });
  LevelHelper::Get().OnCurrencyChanged.Subscribe(this, [this](const Currency&) { ShowPin(); });
}

void ProgressEventManagerItemView::Refresh() {
  constexpr int kLevel = 1566;
  auto& rarity = ManagerLook(config->id).rarity;
  int level = Managers::GetManagerLevel(config->id);
  bool isHired = level > 0;
  outlineImage->tint = isHired ? rarity.outlineColor : outlineLockColor;
  backgroundImage->tint = isHired ? rarity.backgroundColor : backgroundLockColor;
  iconImage->tint.a = isHired ? activeAlpha : nonActiveAlpha;
  for (auto& image : {iconImage, specializationImage})
    image->material = isHired ? Material::Plain : Material::Grey;
  lockImage->Owner().SetActive(!isHired);
  levelText->Owner().SetActive(isHired);
  levelText->colour = rarity.levelTextColor;
  levelText->SetText(Utility::Translate(kLevel, {std::to_string(level)}));
  progressSliderGo->SetActive(isHired);
  if (isHired) ShowProgress();
  ShowPin();
}

void ProgressEventManagerItemView::ShowProgress() {
  int level = Managers::GetManagerLevel(config->id);
  bool isAtMax = config->IsMaxLevel(level);
  progressText->Owner().SetActive(!isAtMax);
  maxText->Owner().SetActive(isAtMax);
  int cards = ProgressEventManagerUserStorage::Get().GetById(config->id)->CardCount();
  int needed = config->GetLevel(level).cardCost;
  progressText->SetText(fmt::format("{}/{}", cards, needed));
  fillImage->fill = isAtMax || cards >= needed ? 1 : float(cards) / float(needed);
}

void ProgressEventManagerItemView::ShowPin() {
  auto step = Managers::AffordableStep(config->id);
  pinIcon->Owner().SetActive(step != Managers::Step::None);
  pinIcon->SetSprite(step == Managers::Step::Automate ? automatePinSprite : upgradePinSprite);
}

void ProgressEventManagerItemView::OnClick() {
  if (Managers::GetManagerLevel(config->id) > 0)
    ProgressEventManagerWindow::ShowAsync(config->id, false, WindowPriority::FromClick).Forget();
}
