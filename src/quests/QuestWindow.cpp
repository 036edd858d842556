#include "quests/QuestWindow.h"

#include <fmt/format.h>

#include "app/InfoController.h"
#include "engine/ui/Templates.h"
#include "game/events/ActionController.h"
#include "game/restaurants/EventScheduleController.h"
#include "game/texts/ColorStorage.h"
#include "game/texts/Localization.h"
#include "shop/ShopController.h"

COMPONENT(QuestRow)
COMPONENT(QuestWindow)

static bool HasPremium() { return ActionController::Get().isPremActivate(); }

// A row

static void InitPrize(ShopKitSlotElement& slot, const ShopKitElement& prize) {
  slot.Init(prize);
  slot.OnClick.Subscribe(&slot, [prize] { InfoController::Show(prize); });
}

static void MarkTaken(Element& prize, Element& check, bool isTaken) {
  check.SetActive(isTaken);
  prize.alpha = isTaken ? .5f : 1;
}

void QuestRow::Init(const ActionQuestData& quest, int position) {
  bool isCompleted = ActionController::Get().IsQuestCompleted(quest.id).value_or(false);
  auto number = std::to_string(position + 1);
  firstLvlGo->SetActive(position == 0);
  lvlText->SetText(number);
  lvlTextBar->SetText(number);
  barGO->SetActive(isCompleted);
  questName->SetText(quest.Title());
  InitPrize(*prizeDefault, quest.shopKitElementDefault);
  InitPrize(*prizePrem, quest.shopKitElementPrem);
  MarkTaken(*defaultCanvasGroup, *prizeDefaultCheck, isCompleted);
  MarkTaken(*premCanvasGroup, *prizePremCheck, isCompleted && HasPremium());
  lockGO->SetActive(!HasPremium());
}

void QuestRow::PlayUnlockAnimation() {
  lockGO->SetActive(true);
  Animator::Of(*lockGO).SetTrigger("unlock");
}

// The window

void QuestWindow::PreInit() {
  GameWindow::PreInit();
  ActionController::Get().OnChanged.Subscribe(this, [this] {
    bool isBought = !hadPremium && HasPremium();
    Reinit();
    for (auto& row : rows) {
      if (isBought) row->PlayUnlockAnimation();
    }
  });
  title->SetText(Utility::Translate(ActionController::Get().actionName()));
  if (auto* city = EventScheduleController::Get().CurrentEventCityData()) {
    auto* action = ActionStorage::Get().GetObjectByID(city->actionId);
    bigImage->SetSprite(action && !action->bigImg.empty() ? action->bigImg : city->bigIcon);
    _nameBackground->tint = ColorStorage::Get().GetColorById(city->nameBackgroundColorId);
  }
  Reinit();
}

void QuestWindow::Reinit() {
  for (auto& row : rows) row->Owner().Destroy();
  rows.clear();
  for (auto* quest : ActionController::Get().quests()) {
    auto* row = Templates::Get().Copy(*rowTemplate, *rowTemplate->Owner().Parent());
    row->Owner().SetActive(true);
    row->Init(*quest, int(rows.size()));
    rows.push_back(row);
  }
  InitStep();
  InitPremium();
}

void QuestWindow::InitStep() {
  constexpr int kStepLocale = 404;
  int current = ActionController::Get().CurrentQuestIndex();
  int done = current < 0 ? int(rows.size()) : current;
  lvl->SetText(std::to_string(done));
  lvlCounter->SetText(Utility::Translate(kStepLocale, {fmt::format("{}/{}", done, rows.size())}));
}

static const ShopSlotData* PremiumSlot() {
  return ShopSlotDataStorage::Get().GetObjectByID(ActionController::Get().buyPremSlotId());
}

void QuestWindow::InitPremium() {
  hadPremium = HasPremium();
  auto* slot = PremiumSlot();
  buyPremGO->SetActive(slot && !hadPremium);
  if (slot) buyPrem->Init(*slot);
}

void QuestWindow::OnBuyPremClicked() {
  if (auto* slot = PremiumSlot()) ShopController::Get().BuyShopItem(*slot);  // else the event is just over
}

void QuestWindow::OnFrame() {
  constexpr int kTimerTextLocale = 403;
  int left = std::max(0, EventScheduleController::Get().LeftTimeToEnd());
  timer->SetText(Utility::Translate(kTimerTextLocale, {Utility::GetLocalizeTime(left)}));
}
