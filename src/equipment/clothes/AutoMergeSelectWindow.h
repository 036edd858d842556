#pragma once
#include "engine/ui/Button.h"
#include "ui/GameWindow.h"

// A grade that takes part in merging many, or not.
class AutoMergeSelectWindowGradeItem : public Component {
 public:
  int Grade = 0;
  bool IsSelected() const { return selectedState->IsActive(); }

  void OnCreate() override {
    button->clicked.Subscribe(this, [this] { selectedState->SetActive(!IsSelected()); });
  }
  FIELDS(Grade, button, selectedState)

 private:
  Ref<Button> button;
  Ref<Element> selectedState;
};

class AutoMergeSelectWindow : public GameWindow<AutoMergeSelectWindow> {
 public:
  static Task<> ShowAsync(WindowPriority priority) { co_await Open(priority); }

  WindowType windowType() const override { return WindowType::WindowMode; }
  FIELDS(gradeItems, mergeButton)

 private:
  void PreInit() override;
  void OnMergeButtonClick();

  std::vector<Ref<AutoMergeSelectWindowGradeItem>> gradeItems;
  Ref<Button> mergeButton;
};
