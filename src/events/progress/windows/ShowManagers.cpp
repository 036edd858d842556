#include "events/progress/windows/ProgressEventManagerWindow.h"
#include "game/base/StartsWith.h"
#include "game/events/progress/ProgressEventWindows.h"

namespace {

struct ShowManagers : ProgressEventWindows {
  void ShowManager(int id, bool isInfo) override {
    ProgressEventManagerWindow::ShowAsync(id, isInfo, WindowPriority::FromClick).Forget();
  }
};

}  // namespace

STARTS_WITH(Game, Run::Get<ShowManagers>())
