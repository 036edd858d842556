#include "developers/CheatPanels.h"

#include "developers/CheatWindow.h"
#include "engine/base/Numbers.h"
#include "engine/ui/Templates.h"
#include "game/base/ServerTime.h"
#include "game/base/TableTexts.h"
#include "game/chests/ChestHelper.h"
#include "game/chests/ChestStorage.h"
#include "game/clothes/EquipmentGradeStorage.h"
#include "game/clothes/EquipmentHelper.h"
#include "game/clothes/EquipmentStorage.h"
#include "game/clothes/EquipmentUserStorage.h"
#include "game/events/SecondaryEventController.h"
#include "game/level/LevelHelper.h"
#include "game/money/PlayerHelper.h"
#include "game/restaurants/CityStorage.h"
#include "game/texts/Localization.h"
#include "level/LevelController.h"

COMPONENT(CheatChestSlot)
COMPONENT(CheatChestWindow)
COMPONENT(CheatClothSlot)
COMPONENT(ClothesCheatWindow)
COMPONENT(GiveMoneyWindow)
COMPONENT(CityLevelButton)
COMPONENT(CityLevelsRow)
COMPONENT(SelectLevelWindow)
COMPONENT(TimeCheatWindow)

// A copy of what the template shows as its example, which goes with the last one.
template <class T>
static T& AddLike(T& example, Element& container) {
  return *Templates::Get().Copy(example, container);
}

void CheatChestSlot::Init(const ChestData& chest) {
  idText->SetText(std::to_string(chest.id));
  chestImage->SetSprite(chest.icon);
}

void CheatChestWindow::OnFirstFrame() {
  for (auto& chest : ChestStorage::Get().All()) {
    auto& added = AddLike(*slot, *container);
    added.Init(chest);
    added.clicked.Subscribe(this, [this, id = chest.id] { AddChest(id); });
  }
  slot->Owner().SetActive(false);
}
void CheatChestWindow::AddChest(int id) {
  auto& count = enterCountInputField->GetText();
  ChestHelper::AddChest(id, count.empty() ? 1 : int(ParseNumber(count).value_or(0)), false);
}

void CheatClothSlot::Init(int garmentId, int garmentGrade) {
  id = garmentId;
  grade = garmentGrade;
  icon->SetSprite(EquipmentHelper::GetEquipmentIcon(id, grade));
  gradePicture->tint = EquipmentHelper::GetEquipmentOutlineColor(grade);
  bonus->SetText(Utility::Translate(327, {"1"}));
}
void CheatClothSlot::Click() { EquipmentUserStorage::Get().AddEquipment(id, grade); }

// The finest first.
void ClothesCheatWindow::OnFirstFrame() {
  for (int grade = EquipmentGradeStorage::Get().GetMaxGrade(); grade > 0; --grade) {
    for (auto& garment : EquipmentStorage::Get().All())
      AddLike(*_template, *_container).Init(garment.id, grade);
  }
  _template->Owner().SetActive(false);
}

void GiveMoneyWindow::AddMoney(int currencyType) {
  constexpr int kFood = -1;
  auto amount = Utility::FromCurrency(_inputField->GetText());
  if (!amount) return;
  if (currencyType == kFood) {
    SecondaryEventController::AddTokens(int(*amount));
  } else if (CurrencyType(currencyType) == CurrencyType::Soft) {
    LevelHelper::Get().AddMoney(*amount);
  } else {
    PlayerHelper::Get().AddMoney(CurrencyType(currencyType), *amount, "cheat");
  }
}

void CityLevelButton::Init(int levelId) {
  _levelId = levelId;
  _level->SetText(std::to_string(levelId));
}
void CityLevelButton::LoadLevel() {
  CheatWindow::Get()->Hide();
  LevelController::Get().LoadLevelByIndex(_levelId);
}

void CityLevelsRow::Init(const CityData& city) {
  _cityName->SetText(Utility::Translate(city.name));
  for (int level : city.lvls) AddLike(*_buttonTemplate, *_buttonsContainer).Init(level);
  _buttonTemplate->Owner().SetActive(false);
}

void SelectLevelWindow::OnFirstFrame() {
  for (auto& city : CityStorage::Get().All()) {
    if (!city.isEvent && !city.lvls.empty()) AddLike(*_cityTemplate, *_citiesContainer).Init(city);
  }
  _cityTemplate->Owner().SetActive(false);
}

void TimeCheatWindow::OnFrame() {
  _unixTime->SetText(std::to_string(Utility::GetUnixTime()));
  _cheatTime->SetText(std::to_string(Utility::CheatTime()));
}
