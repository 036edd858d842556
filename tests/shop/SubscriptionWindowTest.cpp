#include "TestBackend.h"
#include "data/tables/SOStorages.h"
#include "engine/ui/FindElements.h"
#include "engine/ui/Tap.h"
#include "shop/SubscriptionController.h"
#include "shop/TestShop.h"
#include "shop/subscription/SubscriptionWindow.h"

TEST_CASE("the window of an ended subscription closes only when its presents are taken") {
  TestShop shop;
  shop.EnterLevel();
  ShopController::Get();
  for (auto views = SOStorages::Init(); !views.IsOver();) Loop::Frame(0.01);
  auto& record = SubscriptionController::Get().Record();
  record.firstSubscribeTime = 1;
  ShopKitElement gems;
  gems.rewardType = KitElementType::Hard;
  gems.count = 6;
  record.AddReward(gems);
  SubscriptionWindow::ShowAsync(WindowPriority::FromClick).Forget();
  REQUIRE(WaitFor([] { return SubscriptionWindow::Get(); }));
  shop.Wait(0.5);
  auto& window = static_cast<Element&>(SubscriptionWindow::Get()->Owner());
  auto isShown = [&](const char* id) { return FindElements(window, id).at(0)->IsActiveInTree(); };
  CHECK(isShown("claimRemainingGO"));
  CHECK_FALSE(isShown("buyButtonGO"));
  CHECK_FALSE(isShown("closeButton"));
  SubscriptionWindow::Get()->Hide();
  shop.Wait(0.5);
  REQUIRE(SubscriptionWindow::Get());
  auto* claim = static_cast<Element*>(FindElements(window, "claimRemainingGO").at(0)->Children().back());
  REQUIRE(Tap(*claim));
  shop.Wait(0.5);
  CHECK_FALSE(SubscriptionWindow::Get());
  CHECK(shop.Hard() == 6);
  CHECK_FALSE(record.HasReward());
}
