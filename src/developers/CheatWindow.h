// For developers: whatever takes players days is a tap away here. What the buttons do stands in MoneyCheats,
// RestaurantCheats and ServiceCheats.
#pragma once
#include "ui/GameWindow.h"

// Opens it. Players never see this button.
class CheatButton : public Component {
 public:
  void OnCreate() override;
  void Click();
  OPERATIONS(Click)
};

class CheatWindow : public GameWindow<CheatWindow> {
 public:
  static void Show(WindowPriority priority) { OpenAtOnce(priority); }

  WindowType windowType() const override { return WindowType::WindowMode; }

  FIELDS(cheatProgressEventWindow, chestWindow, clothes, giveMoney, selectLevel, time)
  OPERATIONS(OnProgressEventManagerClick, OnChestClick, OpenClothes, OpenGiveMoney, OpenSelectLevel, OpenTime)

 private:
  void OnProgressEventManagerClick() { cheatProgressEventWindow->SetActive(true); }
  void OnChestClick() { chestWindow->SetActive(true); }
  void OpenClothes() { clothes->SetActive(true); }
  void OpenGiveMoney() { giveMoney->SetActive(true); }
  void OpenSelectLevel() { selectLevel->SetActive(true); }
  void OpenTime() { time->SetActive(true); }

  Ref<Element> cheatProgressEventWindow, chestWindow, clothes, giveMoney, selectLevel, time;
};

// A sheet over the window, with more to choose from.
class CheatPanel : public Component {
 public:
  void Close() { Owner().SetActive(false); }
  OPERATIONS(Close)
};
