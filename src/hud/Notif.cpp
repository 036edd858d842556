#include "hud/Notif.h"

#include "engine/animation/Animator.h"
#include "engine/base/Numbers.h"
#include "engine/ui/Templates.h"
#include "game/base/SettingsStorage.h"
#include "game/benches/BenchStorage.h"
#include "game/texts/Localization.h"
#include "hud/HUDView.h"
#include "level/LevelController.h"
#include "sound/SoundsManager.h"

COMPONENT(Notif)

void Notif::Show(const BenchData& dishOfTheDay) {
  auto* view = HUDView::Get();
  auto* news = view ? Templates::Get().Create<Notif>("Notif", *view->notifPlaceholder) : nullptr;
  if (news) news->Init(dishOfTheDay);
}

void Notif::OnCreate() {
  LevelController::Get().OnLevelChanged.Subscribe(this, [this] { Owner().Destroy(); });
}

void Notif::Init(const BenchData& dish) {
  constexpr int DISH_INFO_LOCAL = 1008;
  for (auto& object : _questObjects) object->SetActive(false);
  _dishOfTheDayGO->SetActive(true);
  _dishIcon->SetSprite(dish.icon);
  _dishName->SetText(Utility::Translate(dish.name));
  double chance = SettingsStorage::Get().GetDishOfTheDayChance();
  _info->SetText(Utility::Translate(DISH_INFO_LOCAL, {NumberText(chance, 2)}));
  ElementOf(*this).isTouchable = false;  // there is nothing to open
  Animator::Of(Owner()).SetTrigger("Open");
  SoundsManager::Get().PlayOneShotUI(AudioClips::HOT_DISH_ANNOUNSER);
}
