#include "quests/EventQuestWidget.h"

#include "engine/tasks/Loop.h"
#include "engine/ui/Templates.h"
#include "game/events/ActionController.h"
#include "game/restaurants/EventScheduleController.h"
#include "game/texts/Localization.h"
#include "quests/QuestWindow.h"
#include "shop/offers/ShopOfferController.h"
#include "sound/SoundsManager.h"
#include "ui/LocaliztionLabel.h"

COMPONENT(EventQuestWidget)

void EventQuestWidget::OnCreate() {
  AQuestViewController::OnCreate();
  auto& action = ActionController::Get();
  action.OnChanged.Subscribe(this, [this] { UpdateQuestState(); });
  action.OnCompleted.Subscribe(this, [this](auto& quest) { reached.push_back(&quest); });
  LocaliztionLabel::switchLang().Subscribe(this, [this] { InitTitle(); });
  Init();
}

void EventQuestWidget::Init() {
  placeHolder->DestroyChildren();
  items.clear();
  while (items.size() < ActionController::Get().quests().size()) {
    items.push_back(Templates::Get().Create<ThreeStateGO>(item, *placeHolder));
  }
  UpdateQuestState();
}

void EventQuestWidget::UpdateQuestState() {
  auto& action = ActionController::Get();
  auto current = action.currentQuest() ? size_t(action.CurrentQuestIndex()) : items.size();
  for (size_t i = 0; i < items.size(); ++i) {
    if (i < current) items[i]->SetFirstStateOn();
    if (i == current) items[i]->SetSecondStateOn();
    if (i > current) items[i]->SetThirdStateOn();
  }
  InitTitle();
  auto prize = action.NextPrize();
  allQuestsCompletedGO->SetActive(!prize);
  nextPrize->Owner().SetActive(prize.has_value());
  if (!prize) return;
  nextPrize->Tint(action.isPremActivate() ? premCageColor : defaultCageColor);
  nextPrize->Init(*prize);
}

void EventQuestWidget::InitTitle() {
  auto& action = ActionController::Get();
  auto* current = action.currentQuest();
  int end = action.isPremActivate() ? allQuestCompletedLocale : buyPremLocale;
  quest->SetText(current ? current->Title() : Utility::Translate(end));
}

void EventQuestWidget::OnFrame() {
  int left = std::max(0, EventScheduleController::Get().LeftTimeToEnd());
  timer->SetText(Utility::GetLocalizeTime(left));
}

Routine<> EventQuestWidget::TellReached() {
  for (;;) {
    co_await Until([this] { return !reached.empty(); });
    Ref<QuestNotif> news = QuestNotif::Show(*reached.front());
    reached.pop_front();
    if (news) news->clicked.Subscribe(this, [this] { OnOpenQuestsWindow(); });
    SoundsManager::Get().PlayOneShotUI(AudioClips::TASK_COMPLETE);
    co_await Until([&] { return !news; });
    ShopOfferController::Get().Init();
  }
}

void EventQuestWidget::OnOpenQuestsWindow() {
  reached.clear();
  QuestWindow::ShowAsync(WindowPriority::FromClick).Forget();
}
