#include "events/progress/level/ProgressEventCustomer.h"

#include "engine/animation/Tween.h"
#include "engine/tasks/Loop.h"
#include "events/progress/level/ProgressEventChestStageView.h"
#include "events/progress/level/ProgressEventContributionPoint.h"
#include "events/progress/level/ProgressEventManager.h"
#include "game/events/progress/ProgressEventStageController.h"
#include "game/quests/QuestController.h"
#include "level/LevelNews.h"
#include "level/benches/Bench.h"

COMPONENT(ProgressEventCustomer)

Routine<> ProgressEventCustomer::Visit() {
  {
    AtEnd leave([this] { LeaveChair(); });
    co_await SitDown();
    manager->RegisterFreeCustomer(*this);
    co_await Until([this] { return goods.has_value(); });
    co_await TakeDish(goods->dish);
  }
  co_await GoOffering();
  co_await GoHome();
}

// Before the chest, between the guest's hands and the cook's.
Vector3 ProgressEventCustomer::PlaceForDish() const {
  const float scale = ModelLibrary::Get().Scale();
  return Owner().World() * (Vector3{0, 0.75f, 0.4f} * scale);
}

void ProgressEventCustomer::GetPartOfOrder(const Order& order) {
  goods = order;
  QuestController::Get().RegisterEvent(QuestType::SellGoodsOfBench, order.bench->MyIndex());
  LevelNews::Get().customerServed.Raise(*this);
  if (auto* theirs = ProgressEventManager::Get()) theirs->RemoveOrder(*this);
}

Routine<> ProgressEventCustomer::GoOffering() {
  auto* point = ProgressEventContributionPoint::Get()->GetOfferingPoint();
  if (!point) co_return;
  point->isFree = false;
  AtEnd leave([point = Ref(point)] {
    if (point) point->isFree = true;
  });
  co_await WalkAndFace(point->spot);
  co_await Throw();
  ProgressEventStageController::ReceiveGoods(goods->price);
  ProgressEventManager::Get()->stages->CheerForGoods();
}

Routine<> ProgressEventCustomer::Throw() {
  constexpr double kSwing = 0.35;
  constexpr float kFlight = 0.35f;
  GetAnimator().SetBool("Tray", false);
  GetAnimator().SetTrigger("Throw");
  co_await Seconds(kSwing);
  if (!goods->dish) co_return;
  auto& dish = *goods->dish;
  dish.SetParent(*Owner().Parent(), true);
  auto target = ProgressEventContributionPoint::Get()->Treasure();
  co_await Tween(&dish).Move(dish, target, kFlight, Ease::InQuad).Together().Scale(dish, 0.3f, kFlight);
  if (goods->dish) goods->dish->Destroy();
}
