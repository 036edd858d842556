// What stands above the records, for tests: it answers as told and notes what it hears.
#pragma once
#include <fmt/format.h>

#include "HeardAnalytics.h"
#include "TestHome.h"
#include "engine/base/Time.h"
#include "game/PlayEvent.h"
#include "game/boosts/Boosts.h"
#include "game/events/SecondaryEventStorage.h"
#include "game/events/SecondaryEventWindows.h"
#include "game/prizes/ShopKitStorage.h"
#include "game/relics/RelicWindows.h"
#include "game/shop/Shop.h"

struct RestOfTheGame : Subscriptions, Boosts, RelicWindows, SecondaryEventWindows {
  static constexpr int kNow = 1800000000;

  RestOfTheGame() {
    Time::DriveByHand(kNow);
    Services::Get().analytics = std::make_unique<HeardAnalytics>(heard);
  }

  // What was heard since the last time.
  std::string Heard() { return std::exchange(heard, ""); }

  double adBoost = 0;
  bool isSubscribed = false;

 private:
  template <class... A>
  void Note(fmt::format_string<A...> text, A&&... values) {
    heard += fmt::format(text, std::forward<A>(values)...) + "\n";
  }

  bool IsSubscriptionActive() override { return isSubscribed; }
  bool IsAdBoostActive() override { return adBoost > 0; }
  double ADRevenue() override { return adBoost; }

  void ResetRelicWindowOpenedTime() override { Note("pin"); }
  void ShowSecondaryEventInfo(const SecondaryEventScheduleData& event) override {
    Note("introduction {}", event.id);
  }

  std::string heard;
};
