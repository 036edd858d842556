#include "equipment/clothes/AutoMergeSelectWindow.h"

#include "equipment/clothes/AutoMergeController.h"
#include "equipment/clothes/AutoMergeSplashWindow.h"
#include "equipment/clothes/WearWindow.h"

COMPONENT(AutoMergeSelectWindowGradeItem)
COMPONENT(AutoMergeSelectWindow)

void AutoMergeSelectWindow::PreInit() {
  GameWindow::PreInit();
  mergeButton->clicked.Subscribe(this, [this] { OnMergeButtonClick(); });
}

void AutoMergeSelectWindow::OnMergeButtonClick() {
  std::vector<int> grades;
  for (auto& item : gradeItems) {
    if (item->IsSelected()) grades.push_back(item->Grade);
  }
  if (grades.empty()) return;
  auto newItems = AutoMergeController::MergeGrades(grades).allNewItems;
  Hide();
  if (newItems.empty()) return;
  if (auto* window = WearWindow::Get()) {
    window->upgradeWidget->SetDefaultState();
    window->UpdateWindow();
  }
  AutoMergeSplashWindow::ShowAsync(std::move(newItems), WindowPriority::FromClick).Forget();
}
