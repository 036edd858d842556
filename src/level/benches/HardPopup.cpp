#include "level/benches/HardPopup.h"

#include "engine/animation/Tween.h"
#include "engine/input/Touchable.h"
#include "engine/render/Collider.h"
#include "engine/render/ModelLibrary.h"
#include "engine/render/ModelView.h"
#include "engine/tasks/Loop.h"
#include "engine/ui/ScreenRoot.h"
#include "game/base/SettingsStorage.h"
#include "game/money/HardPopupHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "level/LevelNews.h"

COMPONENT(HardPopup)

static double ShowTime() { return SettingsStorage::Get().GetBenchInstallHardPopupShowTime(); }

HardPopup* HardPopup::Create(SceneObject& bench, Vector3 place) {
  auto* model = ModelView::Create("diamond", bench);
  if (!model) return nullptr;
  auto& object = model->Owner();
  object.SetPosition(place);
  auto& popup = object.Add<HardPopup>();
  float reach = 0.45f * ModelLibrary::Get().Scale();
  object.Add<Collider>().box = {{-reach, -reach, -reach}, {reach, reach, reach}};
  Touchable::Of(object).clicked.Subscribe(&popup, [&popup](const Touch&) { popup.OnClick(); });
  popup.began = Time::Now();
  LevelNews::Get().gemsFound.Raise(popup);
  return &popup;
}

void HardPopup::OnFirstFrame() {
  Vector3 up{0, 0.12f * ModelLibrary::Get().Scale(), 0};
  Tween(this).Move(Owner(), Owner().Position() + up, 0.8f, Ease::InOutQuad).BackAndForth();
  StartRoutine(GoLater());
}

Routine<> HardPopup::GoLater() {
  co_await Seconds(ShowTime());
  Owner().Destroy();
}

float HardPopup::TimeLeft() const { return float(1 - (Time::Now() - began) / ShowTime()); }

void HardPopup::OnClick() {
  if (Owner().IsBeingDestroyed()) return;
  if (PlayerUserStorage::Get().IsAdSkipped()) {
    HardPopupHelper::Give(ScreenRoot::Get().PointOver(Owner().WorldPosition()));
  } else {
    LevelNews::Get().gemsTouched.Raise();
  }
  Owner().Destroy();
}
