#include "visitors/StaffWindow.h"

#include "engine/content/Content.h"
#include "engine/ui/Templates.h"
#include "game/texts/Localization.h"
#include "game/visitors/StaffDataStorage.h"
#include "level/visitors/StaffSpawner.h"
#include "modules/content_management/LocalContentTools.h"

COMPONENT(StaffWindow)
COMPONENT(StaffBonusRow)

using Utility::Translate, Utility::GetLocalizeTime;

void StaffBonusRow::Init(const StaffBonus& bonus, IContentConsumer& window) {
  _icon->SetSprite(LocalContentTools::Get().GetSpriteSync(&window, bonus.icon));
  _text->SetText(Translate(bonus.localizationId));
}

// The level has him in fewer triangles.
static ModelReference CloseUp(ModelReference person) {
  constexpr std::string_view kSimple = ".crowd";
  if (person.model.ends_with(kSimple)) person.model.resize(person.model.size() - kSimple.size());
  return person;
}

void StaffWindow::PreInit() {
  GameWindow::PreInit();
  auto& staff = StaffDataStorage::Get();
  if (auto cook = Content::Get().Load<ModelReference>(staff.Prefab())) rawImage->Show({CloseUp(*cook)});
  _nameText->SetText(Translate(staff.NameId()));
  _timeText->SetText(Translate(671, {GetLocalizeTime(staff.ActiveTime())}));
  for (auto& bonus : staff.Bonuses())
    Templates::Get().Copy(*_staffBonusRowTemplate, *_staffBonusContainer)->Init(bonus, *this);
  _staffBonusRowTemplate->Owner().Destroy();
  _adButton->Init(this, [this] { Hire(); });
}

void StaffWindow::Hire() {
  if (auto* spawner = StaffSpawner::Get()) spawner->Hire();
  if (IsAlive()) ForceHide();
}
