// One bonus of clothes in the colours of the grade that opens it.
#pragma once
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"

struct EquipmentBonusData;
struct EquipmentUserDataElement;

class WearBonusRow : public Component {
 public:
  void Init(const EquipmentBonusData& bonus, int openingGrade);  // an open one
  void Init(EquipmentUserDataElement& item, bool isInfo);        // isInfo: its grade is not for sale here
  void Init(int equipId, int gradeNom);  // that a kind of clothes has after that grade

  void OnInfoClicked();
  void OnPlusClicked();

  FIELDS(grade, background, backgroundCage, lockImage, gradeNumber, bonusText, infoButton, fastUpgradeButton,
         defaultColor, defaultCageColor)
  OPERATIONS(OnInfoClicked, OnPlusClicked)

 private:
  void SetGrade(int shownGrade);
  void SetNoBonus();
  void ShowButtons(bool isForSale, bool needsInfo);

  int grade = -1;  // that opens it; -1: the next one
  Ref<Picture> background, backgroundCage;
  Ref<Element> lockImage, infoButton, fastUpgradeButton;
  Ref<Text> gradeNumber, bonusText;
  Colour defaultColor, defaultCageColor;
  EquipmentUserDataElement* _data = nullptr;
};
