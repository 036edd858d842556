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

void LocaliztionLabel::OnCreate() {
  if (LocalizationStorage::Get().IsInited()) Begin();
}
void LocaliztionLabel::OnEnable() {
  if (!hasBegun) StartRoutine(BeginOnceThereAreTexts());
}

void LocaliztionLabel::Begin() {
  hasBegun = true;
  Init();
  switchLang().Subscribe(this, [this] { Init(); });  // also while it is hidden
}

// The first windows open before the tables are read; until then they show what their templates say.
Routine<> LocaliztionLabel::BeginOnceThereAreTexts() {
  while (!LocalizationStorage::Get().IsInited()) co_await NextFrame();
  Begin();
}
