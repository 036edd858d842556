#include "quests/ThreeQuestsWidget.h"

#include "game/level/LevelHelper.h"
#include "game/player/StatHelper.h"
#include "game/quests/QuestPoolStorage.h"
#include "game/restaurants/EventScheduleController.h"
#include "level/LevelController.h"
#include "shop/offers/ShopOfferController.h"

COMPONENT(ThreeQuestsWidget)

// Null: the line has none any more.
static const QuestData* NextQuest(size_t line) {
  auto* level = LevelHelper::Get().GetCurrentLevel();
  auto pools = level ? level->GetAllQuestPools() : std::vector<const QuestPoolData*>();
  if (line >= pools.size() || !pools[line]) return nullptr;
  for (auto* quest : pools[line]->Quests()) {
    if (!Quest(*quest).IsReceived()) return quest;
  }
  return nullptr;
}

void ThreeQuestsWidget::OnCreate() {
  AQuestViewController::OnCreate();
  for (size_t i = 0; i < questButtons.size(); ++i) {
    questButtons[i]->OnCollect.Subscribe(this, [this, i] { Collect(i); });
    Show(*questButtons[i], nullptr);
  }
  LevelController::Get().OnLevelChanged.Subscribe(this, [this] {
    for (auto& button : questButtons) Show(*button, nullptr);
    Register();
  });
}

void ThreeQuestsWidget::Init() {
  for (size_t i = 0; i < questButtons.size(); ++i) Show(*questButtons[i], NextQuest(i));
  Register();
}

void ThreeQuestsWidget::Show(QuestPanel& button, const QuestData* quest) {
  button.Owner().SetActive(quest);
  button.Init(quest);
}

void ThreeQuestsWidget::Register() {
  std::vector<const QuestData*> quests;
  for (auto& button : questButtons) {
    if (button->HasQuest()) quests.push_back(&button->Current().Data());
  }
  QuestController::Get().RegisterQuests(*this, quests);
}

void ThreeQuestsWidget::UpdateQuestState() {
  for (auto& button : questButtons) button->InitView();
}

QuestPanel* ThreeQuestsWidget::GetCompletedQuestButton() const {
  for (auto& button : questButtons) {
    if (button->HasQuest() && button->Current().IsCompleted()) return &*button;
  }
  return nullptr;
}

// What the player has long done needn't be asked of him: the line goes on behind it.
static void SkipCompleted(size_t line) {
  while (auto* next = NextQuest(line)) {
    Quest quest(*next);
    quest.CountWhatStands();
    if (!quest.IsCompleted()) return;
    quest.Skip();
  }
}

void ThreeQuestsWidget::Collect(size_t line) {
  auto& quest = questButtons[line]->Current();
  DBHelper::AllOrNothing([&] {
    quest.Claim("threeQuests");
    SkipCompleted(line);
  });
  questButtons[line]->ShowReward();
  auto* event = EventScheduleController::Get().CurrentEvent();
  StatHelper::SendEventQuestCompleted(quest.Data().id, event ? event->id : 0);
  Show(*questButtons[line], NextQuest(line));
  Register();
  ShopOfferController::Get().Init();
}
