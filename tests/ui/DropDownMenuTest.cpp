#include <doctest/doctest.h>

#include "TestHome.h"
#include "engine/objects/Scene.h"
#include "engine/tasks/Loop.h"
#include "engine/ui/Templates.h"
#include "ui/DropDownMenu.h"

TEST_CASE("a menu drops down at a tap and folds up at the next one") {
  TestHome home;
  Templates::Get().Add("Menu", R"(
box width=100 height=100
  DropDownMenu _animator=#list
  column #list hidden
    on Open time=200 alpha=0,1
    on Close time=200 alpha=1,0 end=Closed
)");
  auto& menu = *Templates::Get().Create<DropDownMenu>("Menu", Scene::Get().Root());
  auto& list = *menu.Owner().Children().front();
  menu.OnOpen.Subscribe(&menu, [&] { list.SetActive(true); });
  menu.OnClose.Subscribe(&menu, [&] { list.SetActive(false); });
  for (int round = 0; round < 2; ++round) {
    menu.Click();
    Loop::Frame(0.3);
    CHECK(menu.IsOpened());
    CHECK(list.IsActive());
    menu.Click();
    Loop::Frame(0.1);
    CHECK(list.IsActive());
    Loop::Frame(0.2);
    CHECK_FALSE(list.IsActive());
  }
}
