// A restaurant at work with the HUD over it.
#pragma once
#include "TestBackend.h"
#include "engine/ui/FindElements.h"
#include "engine/ui/Text.h"
#include "game/money/PlayerHelper.h"
#include "hud/HUD.h"
#include "level/LevelController.h"
#include "level/TestRestaurant.h"
#include "ui/BaseWindow.h"

struct TestHud : TestRestaurant {
  explicit TestHud(int level = 1, bool hasGuests = false) : TestRestaurant(level, hasGuests) {
    PlayerHelper::Get().Init();
    HUD::CreateHudAsync().Forget();
    REQUIRE(WaitFor([] { return HUD::Get() != nullptr; }));
    HUD::Get()->CanvasGroupAlpha(1);
    HUD::Get()->InitHudView();
    Wait(0.5);
  }
  Element& Root() { return ElementOf(*HUD::Get()); }
  // The text there that the player sees; with several, the first.
  std::string Reads(std::string_view id) {
    for (auto* element : FindElements(Root(), id)) {
      auto* text = element->FindBelow<Text>();
      if (text && text->Owner().IsActiveInTree()) return text->GetText();
    }
    return "";
  }
  template <class W>
  W& Opened() {
    REQUIRE(WaitFor([] { return W::Get() && W::Get()->windowState() == WindowState::Showed; }, 0.05));
    return *W::Get();
  }
  static double Gems() { return PlayerHelper::Get().MyHardProperty().Get().count; }
};
