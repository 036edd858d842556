// One dish of the restaurant is hot for a while: guests order it more often. Then the player has to wait
// before choosing again.
#pragma once
#include "advertising/AdButton.h"
#include "engine/objects/Scene.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"

struct BenchData;

class DishRow : public Component {
 public:
  void Init(const BenchData& benchData);
  void SetState(bool isEnabled, bool coolDown);
  void Activate();  // it is the dish of the day
  void UpdateTimer();

  const BenchData& Bench() const { return *BenchData_; }
  double Revenue() const { return revenue; }
  bool IsActiveDish() const { return isHot; }
  Element& SelectButton() const { return *_button; }

  void OnButtonClick();
  void ShowCancelWindow();

  FIELDS(_icon, _title, _revenue, _button, _buttonBack, _restingSprite, _activeTimerGO, _hotIcon,
         _activeTimer, _activeColor)
  OPERATIONS(OnButtonClick, ShowCancelWindow)

 private:
  Ref<Picture> _icon, _buttonBack;
  SpriteRef _restingSprite;
  Ref<Text> _title, _revenue, _activeTimer;
  Ref<Element> _button, _activeTimerGO, _hotIcon;
  Colour _activeColor;
  const BenchData* BenchData_ = nullptr;
  double revenue = 0;
  bool isHot = false;
};

class DishOfTheDayTab : public Component, public Published<DishOfTheDayTab> {
 public:
  void Init();    // it is looked at
  void ReInit();  // something else is hot, or nothing
  void SelectDish(DishRow& dishRow);
  void StopDish();     // before its time is over
  void ResetActive();  // the player may choose again
  static void ResetSelectedDish();

  const BenchData* ChosenDish() const { return chosenDish; }  // just now: the window closes

  void OnCreate() override;
  FIELDS(_dishRowTemplate, _infoText, _dishRowsContainer, _resetRow, _tabContainer, _moreBenchText,
         _coolDownTimer, _adButton)

 private:
  void InitRows();
  void Tick();

  Ref<DishRow> _dishRowTemplate;
  Ref<Text> _infoText, _moreBenchText, _coolDownTimer;
  Ref<Element> _dishRowsContainer, _resetRow, _tabContainer;
  Ref<AdButton> _adButton;
  std::vector<Ref<DishRow>> _allDishRows;
  const BenchData* chosenDish = nullptr;
  bool Inited = false;
};
