#include <doctest/doctest.h>

#include "engine/ui/ScreenRoot.h"
#include "engine/ui/Tap.h"
#include "engine/ui/Templates.h"
#include "game/base/ServerTime.h"
#include "level/TestRestaurant.h"
#include "level/visitors/InvestorSpawner.h"
#include "level/visitors/StaffSpawner.h"
#include "visitors/InvestorButton.h"
#include "visitors/StaffButton.h"
#include "visitors/StaffWindow.h"

TEST_CASE("visitors show in the HUD for as long as they are there") {
  TestRestaurant restaurant(1, false);
  Templates::Get().Add("hud", "box width=fill height=fill\n  visitors at=centre");
  auto& hud = *Templates::Get().Create("hud", ScreenRoot::Get());
  hud.SetActive(true);
  auto& staff = *hud.FindBelow<StaffButton>();
  auto& investor = *hud.FindBelow<InvestorButton>();
  auto Shows = [](Component& button) { return button.Owner().IsActiveInTree(); };
  restaurant.Wait(0.2);
  CHECK_FALSE(Shows(staff));
  CHECK_FALSE(Shows(investor));

  StaffSpawner::Get()->SpawnStaffImmediately();
  restaurant.Wait(15);
  REQUIRE(Shows(staff));
  CHECK(staff._adWaitFillRing->fill == doctest::Approx(0.75).epsilon(0.02));

  StaffSpawner::Get()->Hire();
  CHECK_FALSE(Shows(staff));
  restaurant.Wait(40);
  REQUIRE(Shows(staff));
  CHECK(staff._workingFillRing->Owner().IsActive());
  Tap(ElementOf(staff));
  restaurant.Wait(0.2);
  CHECK_FALSE(StaffWindow::IsOpenOrLoading());  // he can't be hired twice

  InvestorSpawner::Get()->SpawnInvestorImmediately();
  restaurant.Wait(15);
  REQUIRE(Shows(investor));
}
