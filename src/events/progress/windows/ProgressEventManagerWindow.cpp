#include "events/progress/windows/ProgressEventManagerWindow.h"

#include <algorithm>

#include <fmt/format.h>

#include "events/progress/windows/ProgressEventAdditionalPurchaseWindow.h"
#include "game/events/progress/MainProgressEventManagerController.h"
#include "game/events/progress/ProgressEventManagerUserStorage.h"
#include "game/level/LevelHelper.h"
#include "game/money/CurrencyStorage.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/rewards/ManagerLook.h"
#include "game/texts/Localization.h"
#include "sound/SoundsManager.h"

COMPONENT(ProgressEventManagerWindow)

namespace Managers = MainProgressEventManagerController;
using Utility::Translate;

namespace {

const ProgressEventManagerConfig& Row(int id) { return ProgressEventManagerStorage::Get().GetById(id); }

std::string LevelText(int level) {
  constexpr int kLevel = 1566, kNotHired = 282;
  return level > 0 ? Translate(kLevel, {std::to_string(level)}) : Translate(kNotHired);
}

std::string RarityText(ERareType rarity) {
  constexpr int kCommon = 249;  // the others follow
  return Translate(kCommon + int(rarity) - int(ERareType::Simple));
}

}  // namespace

Task<> ProgressEventManagerWindow::ShowAsync(int managerId, bool isInfo, WindowPriority priority) {
  co_await Open(priority, [=](auto& window) {
    window.managerId = managerId;
    window.isInfo = isInfo;
  });
}

void ProgressEventManagerWindow::PreInit() {
  GameWindow::PreInit();
  ShowPerson();
  Configure();
  if (isInfo) return;
  auto configure = [this] { Configure(); };
  ProgressEventManagerUserStorage::Get().GetById(managerId)->OnSomethingChanged.Subscribe(this, configure);
  PlayerUserStorage::Get().OnEventTokenChanged.Subscribe(this, [this](const Currency&) { Configure(); });
  LevelHelper::Get().OnCurrencyChanged.Subscribe(this, [this](const Currency&) { Configure(); });
}

void ProgressEventManagerWindow::ShowPerson() {
  ManagerLook manager(managerId);
  for (auto& image : {outlineImage, rareBackgroundImage}) image->tint = manager.rarity.outlineColor;
  backgroundImage->tint = manager.rarity.backgroundColor;
  levelText->colour = manager.rarity.levelTextColor;
  managerImage->SetSprite(manager.view.icon);
  specializationImage->SetSprite(manager.view.specializationIcon);
  characteristicImage->SetSprite(manager.view.characteristicIcon);
  cardIcon->SetSprite(manager.rarity.cardIcon);
  tokenImage->SetSprite(CurrencyStorage::Get().GetSpriteByType(CurrencyType::EventToken));
  nameText->SetText(Translate(manager.row.nameLocalizationId));
  specializationText->SetText(Translate(manager.row.specializationLocalizationId));
  descriptionText->SetText(Translate(manager.row.descriptionLocalizationId));
  if (manager.row.rareType != ERareType::Default) rareTypeText->SetText(RarityText(manager.row.rareType));
}

void ProgressEventManagerWindow::Configure() {
  levelText->SetText(LevelText(Managers::GetManagerLevel(managerId)));
  ChoosePanels();
  ShowCharacteristic();
  if (!isInfo) ShowCosts();
}

void ProgressEventManagerWindow::ChoosePanels() {
  constexpr int TITLE_AUTO_LOCALIZATION_ID = 1522, TITLE_INFO_LOCALIZATION_ID = 1588;
  auto& row = Row(managerId);
  int level = Managers::GetManagerLevel(managerId);
  bool isAtMax = level == row.maxLevel;
  bool canTakeOver = Managers::IsAutomationOffered(managerId);
  bool leadsToAutomation = !isInfo && (level < row.automatedLevel || canTakeOver);
  titleText->SetText(Translate(leadsToAutomation ? TITLE_AUTO_LOCALIZATION_ID : TITLE_INFO_LOCALIZATION_ID));
  currencies->SetActive(!isInfo);
  desiredLevelPanel->SetActive(leadsToAutomation);
  descriptionPanel->SetActive(!leadsToAutomation);
  characteristicDescriptionPanel->SetActive(isInfo || !canTakeOver);
  characteristicPanel->SetActive(!isAtMax && (isInfo || !canTakeOver));
  maxCharacteristicPanel->SetActive(isAtMax);
  upgradePanel->SetActive(!isAtMax && !canTakeOver);
  autoPanel->SetActive(canTakeOver);

  bool isLevelReached = level >= row.automatedLevel;
  desiredLevelText->SetText(LevelText(row.automatedLevel));
  desiredLevelText->colour = isLevelReached ? enoughLevelColor : notEnoughLevelColor;
  crossImage->Owner().SetActive(!isLevelReached);
  checkImage->Owner().SetActive(isLevelReached);
}

// Who isn't hired shows his first level.
void ProgressEventManagerWindow::ShowCharacteristic() {
  auto& row = Row(managerId);
  auto& characteristic = row.characteristics.at(0);
  auto valueAt = [&](int level) { return Currency::ToString(characteristic.GetValue(level) * 100, 0) + "%"; };
  int level = std::max(Managers::GetManagerLevel(managerId), 1);
  bool hasNext = !isInfo && level < row.maxLevel;
  characteristicText->SetText(Translate(characteristic.localizationId));
  characteristicCurrentLevelText->SetText(LevelText(level));
  characteristicCurrentValueText->SetText(valueAt(level));
  nextLevelArrow->SetActive(hasNext);
  characteristicNextValueText->Owner().SetActive(hasNext);
  if (hasNext) characteristicNextValueText->SetText(valueAt(level + 1));
  maxCharacteristicText->SetText(LevelText(row.maxLevel));
  for (auto& text : {characteristicMaxValueText, maxCharacteristicValueText})
    text->SetText(valueAt(row.maxLevel));
}

void ProgressEventManagerWindow::ShowCosts() {
  auto& row = Row(managerId);
  softText->SetText(Currency(CurrencyType::Soft, row.automationCost).ToString());
  bool canPay = LevelHelper::Get().CanPay(row.automationCost);
  autoButtonImage->SetSprite(canPay ? enoughSoftSprite : notEnoughSoftSprite);

  int level = Managers::GetManagerLevel(managerId);
  if (level <= 0) return;
  auto& cost = row.GetLevel(level);
  int cards = ProgressEventManagerUserStorage::Get().GetById(managerId)->CardCount();
  const char* format = cards < cost.cardCost ? "<color=#F85F01>{}</color>/{}" : "{}/{}";
  cardText->SetText(fmt::format(fmt::runtime(format), cards, cost.cardCost));
  bool hasTokens = PlayerHelper::Get().CanBuy(CurrencyType::EventToken, cost.tokenCost);
  tokenText->SetText(std::to_string(cost.tokenCost));
  tokenText->colour = hasTokens ? enoughResourceColor : notEnoughResourceColor;
}

void ProgressEventManagerWindow::OnUpgradeClick() {
  if (Managers::TryUpgrade(managerId)) return SoundsManager::Get().PlayOneShotUI(AudioClips::BUY);
  auto missing = Managers::MissingForUpgrade(managerId);
  if (missing.IsAny())
    ProgressEventAdditionalPurchaseWindow::ShowAsync(managerId, missing, WindowPriority::FromClick).Forget();
}

void ProgressEventManagerWindow::OnAutoClick() {
  if (Managers::TryAutomate(managerId)) SoundsManager::Get().PlayOneShotUI(AudioClips::BUY);
}
