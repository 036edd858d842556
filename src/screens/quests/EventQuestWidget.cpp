#include "screens/quests/EventQuestWidget.h"

#include "engine/ui/Templates.h"
#include "game/events/EventScheduleController.h"
#include "game/quests/ActionController.h"
#include "game/texts/Localization.h"
#include "screens/quests/QuestWindow.h"
#include "ui/LocaliztionLabel.h"

COMPONENT(EventQuestWidget)

void EventQuestWidget::OnCreate() {
  AQuestViewController::OnCreate();
  ActionController::Get().OnChanged.Subscribe(this, [this] { UpdateQuestState(); });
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
  if (prize) nextPrize->Init(*prize);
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

void EventQuestWidget::OnOpenQuestsWindow() { QuestWindow::ShowAsync(WindowPriority::FromClick).Forget(); }
