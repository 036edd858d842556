#pragma once
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "ui/GameWindow.h"

// One manager: what he does, what his next level costs, or what it costs that he runs his station alone. As
// information it only describes him, hired or not.
class ProgressEventManagerWindow : public GameWindow<ProgressEventManagerWindow> {
 public:
  static Task<> ShowAsync(int managerId, bool isInfo, WindowPriority priority);

  WindowType windowType() const override { return WindowType::WindowMode; }

  // For its lessons.
  int ManagerId() const { return managerId; }
  Element& UpgradePanelRect() const { return *upgradePanel; }
  Element& AutomatePanelRect() const { return *autoPanel; }
  Element& UpgradeButtonRect() const { return *upgradeButton; }
  Element& AutomateButtonRect() const { return ElementOf(*autoButtonImage); }
  Element& CloseButtonRect() const { return ElementOf(*closeButton); }

  FIELDS(rareBackgroundImage, outlineImage, backgroundImage, managerImage, specializationImage, cardIcon,
         characteristicImage, tokenImage, crossImage, checkImage, autoButtonImage, titleText, rareTypeText,
         nameText, descriptionText, levelText, specializationText, tokenText, desiredLevelText, cardText,
         softText, characteristicText, maxCharacteristicText, characteristicCurrentLevelText,
         characteristicCurrentValueText, characteristicNextValueText, characteristicMaxValueText,
         maxCharacteristicValueText, notEnoughLevelColor, enoughLevelColor, notEnoughResourceColor,
         enoughResourceColor, enoughSoftSprite, notEnoughSoftSprite, currencies, upgradePanel, autoPanel,
         characteristicPanel, maxCharacteristicPanel, desiredLevelPanel, descriptionPanel,
         characteristicDescriptionPanel, nextLevelArrow, upgradeButton)
  OPERATIONS(OnUpgradeClick, OnAutoClick)

 private:
  void PreInit() override;
  void ShowPerson();
  void Configure();  // whenever he, or what he costs, has changed
  void ChoosePanels();
  void ShowCharacteristic();
  void ShowCosts();
  void OnUpgradeClick();
  void OnAutoClick();

  int managerId = 0;
  bool isInfo = false;

  Ref<Picture> rareBackgroundImage, outlineImage, backgroundImage, managerImage, specializationImage,
      cardIcon, characteristicImage, tokenImage, crossImage, checkImage, autoButtonImage;
  Ref<Text> titleText, rareTypeText, nameText, descriptionText, levelText, specializationText, tokenText,
      desiredLevelText, cardText, softText, characteristicText, maxCharacteristicText,
      characteristicCurrentLevelText, characteristicCurrentValueText, characteristicNextValueText,
      characteristicMaxValueText, maxCharacteristicValueText;
  Colour notEnoughLevelColor, enoughLevelColor, notEnoughResourceColor, enoughResourceColor;
  SpriteRef enoughSoftSprite, notEnoughSoftSprite;
  Ref<Element> currencies, upgradePanel, autoPanel, characteristicPanel, maxCharacteristicPanel,
      desiredLevelPanel, descriptionPanel, characteristicDescriptionPanel, nextLevelArrow, upgradeButton;
};
