#include "quests/QuestNotif.h"

#include "engine/animation/Animator.h"
#include "engine/ui/Templates.h"
#include "game/events/ActionController.h"
#include "hud/HUDView.h"

COMPONENT(QuestNotif)

QuestNotif* QuestNotif::Show(const ActionQuestData& quest) {
  auto* view = HUDView::Get();
  auto* news = view ? Templates::Get().Create<QuestNotif>("Notif", *view->notifPlaceholder) : nullptr;
  if (news) news->Init(quest);
  return news;
}

void QuestNotif::Init(const ActionQuestData& quest) {
  auto& action = ActionController::Get();
  auto quests = action.quests();
  lvl->SetText(std::to_string(std::ranges::find(quests, &quest) - quests.begin() + 1));
  text->SetText(quest.Title());
  bool hasPremium = action.isPremActivate();
  premCardGO->SetActive(hasPremium);
  notPremCardGO->SetActive(!hasPremium);
  for (auto& element : {soloElement, defaultElement}) element->Init(quest.shopKitElementDefault);
  premElement->Init(quest.shopKitElementPrem);
  Animator::Of(Owner()).SetTrigger("Open");
}
