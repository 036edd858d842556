// What the developers' window offers in panels of its own: chests, clothes, money and levels to choose. Each
// is filled when it is first seen.
#pragma once
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "engine/ui/TextField.h"

struct ChestData;
struct CityData;

class CheatChestSlot : public Component {
 public:
  void Init(const ChestData& chest);
  void Click() { clicked.Raise(); }
  Event<> clicked;
  FIELDS(chestImage, idText)
  OPERATIONS(Click)

 private:
  Ref<Picture> chestImage;
  Ref<Text> idText;
};

class CheatChestWindow : public Component {
 public:
  void OnFirstFrame() override;
  FIELDS(slot, container, enterCountInputField)

 private:
  void AddChest(int id);
  Ref<CheatChestSlot> slot;
  Ref<Element> container;
  Ref<TextField> enterCountInputField;  // empty: one
};

class CheatClothSlot : public Component {
 public:
  void Init(int garmentId, int garmentGrade);
  void Click();
  FIELDS(icon, gradePicture, bonus)
  OPERATIONS(Click)

 private:
  Ref<Picture> icon, gradePicture;
  Ref<Text> bonus;
  int id = 0, grade = 0;
};

class ClothesCheatWindow : public Component {
 public:
  void OnFirstFrame() override;
  FIELDS(_container, _template)

 private:
  Ref<Element> _container;
  Ref<CheatClothSlot> _template;
};

class GiveMoneyWindow : public Component {
 public:
  void AddMoney(int currencyType);
  FIELDS(_inputField)
  OPERATIONS(AddMoney)

 private:
  Ref<TextField> _inputField;
};

class CityLevelButton : public Component {
 public:
  void Init(int levelId);
  void LoadLevel();
  FIELDS(_level)
  OPERATIONS(LoadLevel)

 private:
  Ref<Text> _level;
  int _levelId = 0;
};

class CityLevelsRow : public Component {
 public:
  void Init(const CityData& city);
  FIELDS(_buttonsContainer, _cityName, _buttonTemplate)

 private:
  Ref<Element> _buttonsContainer;
  Ref<Text> _cityName;
  Ref<CityLevelButton> _buttonTemplate;
};

class SelectLevelWindow : public Component {
 public:
  void OnFirstFrame() override;
  FIELDS(_citiesContainer, _cityTemplate)

 private:
  Ref<Element> _citiesContainer;
  Ref<CityLevelsRow> _cityTemplate;
};

// The clock by which the game counts, and by how much it was shifted.
class TimeCheatWindow : public Component {
 public:
  void OnFrame() override;
  FIELDS(_unixTime, _cheatTime)

 private:
  Ref<Text> _unixTime, _cheatTime;
};
