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
  auto& all = Owner().Parent()->Children();
  if (all.back() != &Owner()) Owner().SetSiblingIndex(all.size() - 1);  // over what has opened meanwhile
}
