// Windows over a restaurant at work, used as a player does.
#pragma once
#include "app/StartupInstaller.h"
#include "engine/ui/Tap.h"
#include "hud/TestHud.h"

struct TestWindows : TestHud {
  explicit TestWindows(int level = 1) : TestHud(level) {
    StartupInstaller::InstallBindings(Scene::Get().Services());
  }

  template <class W>
  Element* Find(std::string_view id) {
    for (auto* element : FindElements(ElementOf(*W::Get()), id))
      if (element->IsActiveInTree()) return element;
    return nullptr;
  }
  template <class W>
  void TapOn(std::string_view id) {
    auto* element = Find<W>(id);
    REQUIRE_MESSAGE(element, std::string(id));
    TapOn(*element);
  }
  void TapOn(Element& element) {
    Tap(element);
    Wait(0.3);
  }
};
