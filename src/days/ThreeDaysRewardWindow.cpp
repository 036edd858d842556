#include "days/ThreeDaysRewardWindow.h"

#include "engine/ui/Templates.h"
#include "game/days/ThreeDaysRewardDataStorage.h"

COMPONENT(ThreeDaysRewardWindow)

void ThreeDaysRewardWindow::PreInit() {
  GameWindow::PreInit();
  for (auto& gift : ThreeDaysRewardDataStorage::Get().All()) {
    auto* row = Templates::Get().Copy(*rowTemplate, *placeholder);
    row->Owner().SetActive(true);
    row->Init(gift);
    _rows.push_back(row);
  }
}
