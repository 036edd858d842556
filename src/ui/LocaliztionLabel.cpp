#include "ui/LocaliztionLabel.h"

#include "engine/objects/SceneObject.h"
#include "engine/tasks/Loop.h"
#include "engine/ui/ScreenRoot.h"
#include "engine/ui/Text.h"
#include "game/texts/Localization.h"
#include "game/texts/LocalizationStorage.h"

COMPONENT(LocaliztionLabel)

namespace {
struct LanguageSwitch {
  Event<> switchLang;
};
}  // namespace

Event<>& LocaliztionLabel::switchLang() { return Run::Get<LanguageSwitch>().switchLang; }
void LocaliztionLabel::SwitchLang() {
  ScreenRoot::Get().SetLanguage(Utility::LanguageCode());
  switchLang().Raise();
}

void LocaliztionLabel::Init() { Owner().Find<Text>()->SetText(Utility::Translate(id)); }

void LocaliztionLabel::OnEnable() { StartRoutine(InitOnceThereAreTexts()); }

// The first windows open before the tables are read; until then they show what their templates say.
Routine<> LocaliztionLabel::InitOnceThereAreTexts() {
  while (!LocalizationStorage::Get().IsInited()) co_await NextFrame();
  Init();
  EndSubscriptions();
  switchLang().Subscribe(this, [this] { Init(); });  // also while it is hidden
}
