#include "settings/LangButton.h"

#include "settings/SettingsWindow.h"

COMPONENT(LangButton)

void LangButton::OnEnable() { langName->colour = lang == Utility::language() ? activeColor : inactiveColor; }

void LangButton::OnClick() { Owner().FindAbove<SettingsWindow>()->OnChooseLang(lang); }
