#include "main/OutsidePage.h"

#include "engine/base/Run.h"
#include "engine/device/AwayFromGame.h"
#include "engine/ui/Text.h"

COMPONENT(OutsidePage)

void OutsidePage::OnLateFrame() {
  auto& open = Run::Get<PagesOverGame>().open;
  page->SetActive(!open.empty());
  if (open.empty()) return;
  words->SetText(open.back());
  Owner().BringToFront();  // over what has opened meanwhile
}
