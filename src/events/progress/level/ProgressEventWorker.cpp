#include "events/progress/level/ProgressEventWorker.h"

#include "engine/content/Content.h"
#include "engine/tasks/Loop.h"
#include "events/progress/level/BenchProgressEvent.h"
#include "events/progress/level/BenchTableProgressEvent.h"
#include "hud/bubbles/PriceBubble.h"
#include "level/Manager.h"
#include "level/people/Customer.h"
#include "level/tables/Table.h"

COMPONENT(ProgressEventWorker)

void ProgressEventWorker::Serve(BenchProgressEvent& bench) {
  myBench = &bench;
  bench.myWorker = this;
  spawnPoint = bench.tables.front()->interactPoint;
  TryStopChill();  // he rests there from now on
}

// A ride isn't broken off.
Routine<> ProgressEventWorker::GoToBench() {
  co_await Until([this] { return !isRiding; });
  TryStopChill();
  co_await ReturnOverTracks();
  co_await WalkAndFace(benchTable->interactPoint);
}

Routine<> ProgressEventWorker::ReturnOverTracks() {
  auto& rides = myBench->plan.rides;
  if (!std::exchange(isAway, false) || !rides) co_return;
  isRiding = true;
  AtEnd end([this] { isRiding = false; });
  for (auto& track : rides->there) co_await Ride(track);
}

Routine<> ProgressEventWorker::CookOrder() {
  auto& station = *myBench;
  auto goods = station.Table().TakeStacks();
  order->count = goods.count;
  order->price = goods.price;
  SetOrderPrefab();
  PriceBubble::Show(*order, Content::Get().Load<Sprite>("icCrown64"));
  GetAnimator().SetInt("TrayAnimationId", station.TrayAnimationId());
  co_await TakeDish(order->dish);
  isAway = true;
}

// It was paid when it was collected.
void ProgressEventWorker::GiveOrderToCustomer() {
  auto goods = *std::exchange(order, {});
  manager->TryMakeTips(*goods.customer->myChair->myTable);
  goods.customer->GetPartOfOrder(goods);
}

Routine<> ProgressEventWorker::GoChillInternal() {
  if (myBench) co_await ReturnOverTracks();
  co_await Worker::GoChillInternal();
}

void ProgressEventWorker::TryStopChill() {
  if (!isRiding) Worker::TryStopChill();
}
