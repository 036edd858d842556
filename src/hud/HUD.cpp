#include "hud/HUD.h"

#include "data/tables/ChestStorage.h"
#include "engine/content/Content.h"
#include "engine/ui/CentreOf.h"
#include "engine/ui/ScreenRoot.h"
#include "engine/ui/Templates.h"
#include "level/LevelController.h"
#include "level/LevelNews.h"
#include "level/benches/Bench.h"
#include "rules/LevelHelper.h"
#include "ui/WindowController.h"

COMPONENT(HUD)

Task<> HUD::CreateHudAsync() {
  if (Get()) co_return;
  co_await Templates::Get().Prepare("HUD");
  if (auto* hud = Templates::Get().Create<HUD>("HUD", ScreenRoot::Get())) hud->CanvasGroupAlpha(0);
}

void HUD::OnCreate() {
  WindowController::Get().SetLayer(*windowLayer);
  LevelController::Get().OnLevelChanged.Subscribe(this, [] { CurrencyWidget::ClearWithhold(); });
  LevelNews::Get().benchBoxTouched.Subscribe(this, [this](Bench& bench, int place) {
    auto* chest = LevelHelper::Get().GetBenchByTable(place);
    Vector3 box = LevelScene::ToWorld(bench.plan.places[size_t(place)].at);
    if (chest) FlyChest(*chest, ScreenRoot::Get().PointOver(box));
  });
}

void HUD::EnableView() {
  CanvasGroupAlpha(1);
  canvasGroup->isTouchable = true;
}

void HUD::SetPopupLayersActive(bool active) {
  popupLayer->SetActive(active);
  popupUpgradeLayer->SetActive(active);
}

// Flights

CurrencyTakeAnimation* HUD::MakeFlight(Vector2 startPosition) {
  auto* flight = Templates::Get().Create<CurrencyTakeAnimation>(currencyTakeAnimation, Owner());
  if (!flight) return nullptr;
  auto& place = static_cast<Element&>(flight->Owner());
  place.isTouchable = false;
  place.ChangeLayout().isAnchored = true;
  place.ChangeLayout().at = {};
  place.ChangeLayout().shift = static_cast<Element&>(Owner()).FromCanvas(startPosition);
  return flight;
}

void HUD::CreateCurrencyTakeAnimation(Vector2 startPosition, double elementCount, CurrencyType currencyType,
                                      std::function<void()> takeAnimationComplete, bool needWithhold) {
  auto* balance = HUDView::Get()->currencyWidgets->WidgetOf(currencyType);
  if (!balance) return;
  if (auto* flight = MakeFlight(startPosition)) {
    flight->Init(*balance, elementCount, balance->GetIconPosition(), needWithhold,
                 std::move(takeAnimationComplete));
  }
}

void HUD::CreateCurrencyTakeAnimation(Vector2 startPosition, Vector2 endPosition, double elementCount,
                                      CurrencyType currencyType,
                                      std::function<void()> takeAnimationComplete) {
  auto* balance = HUDView::Get()->currencyWidgets->WidgetOf(currencyType);
  if (!balance) return;
  if (auto* flight = MakeFlight(startPosition)) {
    flight->Init(*balance, elementCount, endPosition, false, std::move(takeAnimationComplete));
  }
}

void HUD::CreateCurrencyTakeAnimation(Vector2 startPosition, Vector2 endPosition, double elementCount,
                                      SpriteRef sprite, std::function<void()> takeAnimationComplete,
                                      CurrencyTakeAnimation::Way way) {
  if (auto* flight = MakeFlight(startPosition)) {
    flight->Init(std::move(sprite), elementCount, endPosition, std::move(takeAnimationComplete), way);
  }
}

void HUD::FlyChest(const ChestData& chest, Vector2 startPosition) {
  auto icon = Content::Get().Load<Sprite>(chest.icon);
  Vector2 middle = ScreenRoot::Get().Size() * .5f;
  auto& chests = *HUDView::Get()->chestWidget;
  Vector2 end = chests.IsActiveInTree() ? CentreOf(chests) : Vector2{middle.x, 0};
  auto land = [this, id = chest.id] {
    ChestsOfHud::Get().AddChestAfterWithhold(id, 1);
    IsChestFlying = false;
  };
  IsChestFlying = true;
  CreateCurrencyTakeAnimation(startPosition, middle, 1, icon,
                              [=, this] { CreateCurrencyTakeAnimation(middle, end, 1, icon, land); },
                              {.playShowAnim = "ShowAnim"});
}
