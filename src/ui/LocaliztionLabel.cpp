#include "ui/LocaliztionLabel.h"

#include "engine/objects/SceneObject.h"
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

void LocaliztionLabel::OnCreate() {
  if (!LocalizationStorage::Get().IsInited()) return;  // as in tests: its template's own text stays
  Init();
  switchLang().Subscribe(this, [this] { Init(); });  // also while it is hidden
}
