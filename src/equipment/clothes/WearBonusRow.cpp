#include "equipment/clothes/WearBonusRow.h"

#include <cmath>

#include <fmt/format.h>

#include "equipment/clothes/WearBonusInfoWindow.h"
#include "equipment/clothes/WearController.h"
#include "game/clothes/EquipmentGradeStorage.h"
#include "game/texts/Localization.h"

COMPONENT(WearBonusRow)

using namespace EquipmentHelper;
using Utility::Translate;

static std::string Hex(Colour colour) {
  auto part = [](float value) { return int(std::lround(value * 255)); };
  return fmt::format("{:02X}{:02X}{:02X}", part(colour.r), part(colour.g), part(colour.b));
}

static std::string PlainText(const EquipmentBonusData& bonus, int grade) {
  return fmt::format("<color=#{}>{}</color> <color=#32853A>+{}%</color>",
                     Hex(GetEquipmentOutlineColor(grade)), Translate(bonus.name), bonus.value);
}
static std::string RevenueText(const EquipmentBonusData& bonus, int grade, double percent) {
  return fmt::format("<color=#{}>{} (<color=#32853A>{}%</color>)</color>",
                     Hex(GetEquipmentOutlineColor(grade)), Translate(bonus.name), percent);
}

void WearBonusRow::SetGrade(int shownGrade) {
  background->tint = GetEquipmentBackgroundColor(shownGrade);
  backgroundCage->tint = GetEquipmentOutlineColor(shownGrade);
  gradeNumber->SetText(std::to_string(shownGrade));
}

void WearBonusRow::SetNoBonus() {
  constexpr int kDefaultText = 212;
  background->tint = defaultColor;
  backgroundCage->tint = defaultCageColor;
  gradeNumber->SetText("");
  bonusText->SetText(Translate(kDefaultText));
  ShowButtons(false, false);
}

void WearBonusRow::ShowButtons(bool isForSale, bool needsInfo) {
  fastUpgradeButton->SetActive(isForSale);
  infoButton->SetActive(needsInfo && !isForSale);
}

void WearBonusRow::Init(const EquipmentBonusData& bonus, int openingGrade) {
  bool isLast = openingGrade == EquipmentGradeStorage::Get().GetMaxGrade();
  SetGrade(openingGrade);
  bonusText->SetText(isLast ? RevenueText(bonus, openingGrade, WearController::GetRevenueOfRedWear())
                            : PlainText(bonus, openingGrade));
  ShowButtons(false, false);
}

void WearBonusRow::Init(EquipmentUserDataElement& item, bool isInfo) {
  _data = &item;
  int opening = grade == -1 ? item.grade + 1 : grade;
  bool isLocked = item.grade < grade;
  lockImage->SetActive(isLocked);
  auto* bonus = GetNextGradeBonus(item.id, opening - 1);
  if (!bonus) return SetNoBonus();
  SetGrade(opening);
  if (bonus->type == EquipmentBonusTypes::RevenueUpgrade) {
    bonusText->SetText(
        fmt::format("<color=#974E5C>{}</color> {}", Translate(GetClotheName(item.id)),
                    RevenueText(*bonus, opening, GetRevenue(item.lvl, item.grade) * bonus->value)));
  } else {
    bonusText->SetText(PlainText(*bonus, opening));
  }
  bool isNext = (grade == 3 && item.grade < 3) || (grade == 4 && item.grade == 3);
  ShowButtons(isNext && !isInfo, isLocked);
}

void WearBonusRow::Init(int equipId, int gradeNom) {
  int opening = gradeNom + 1;
  auto* bonus = GetNextGradeBonus(equipId, gradeNom);
  if (!bonus) return SetNoBonus();
  SetGrade(opening);
  bool isLast = opening == EquipmentGradeStorage::Get().GetMaxGrade();
  bonusText->SetText(isLast ? RevenueText(*bonus, opening, GetRevenue(1, opening) * 2)
                            : PlainText(*bonus, opening));
  ShowButtons(false, false);
}

void WearBonusRow::OnInfoClicked() {
  WearBonusInfoWindow::ShowAsync(*_data, grade, false, WindowPriority::FromClick).Forget();
}
void WearBonusRow::OnPlusClicked() {
  WearBonusInfoWindow::ShowAsync(*_data, grade, true, WindowPriority::FromClick).Forget();
}
