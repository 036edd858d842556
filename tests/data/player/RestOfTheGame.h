// What stands above the records, for tests: it answers as told and notes what it hears.
#pragma once
#include <fmt/format.h>

#include "TestHome.h"
#include "data/neighbours/EventSchedule.h"
#include "data/neighbours/Features.h"
#include "data/neighbours/GameRules.h"
#include "data/neighbours/RunningLevel.h"
#include "data/neighbours/Shop.h"
#include "data/neighbours/Statistics.h"
#include "data/tables/SecondaryEventStorage.h"
#include "data/tables/ShopKitStorage.h"
#include "engine/base/Time.h"

struct RestOfTheGame : EventSchedule,
                       ChestStock,
                       EquipmentRules,
                       KitRewards,
                       Subscriptions,
                       Boosts,
                       Statistics,
                       RelicWindows,
                       SecondaryEvents {
  static constexpr int kNow = 1800000000;

  RestOfTheGame() { Time::DriveByHand(kNow); }

  // Inside an event level of that kind, or back in the main game.
  void Play(EEventType event) {
    type = event;
    LevelIsInEventState::Set(event >= EEventType::StoryMode);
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
  EEventType CurrentEventType() override { return type; }
  bool IsStoryMod() override { return type == EEventType::StoryMode; }

  void AddChest(int id, int count, bool replace) override { Note("chest {} {} {}", id, count, replace); }
  double GetEquipmentRevenue(int level, int grade) override { return level + 100 * grade; }
  bool CanUpgradeEquipment(EquipmentUserDataElement&) override { return true; }

  void RewardShopKitElement(const ShopKitElement& element, int slot, const std::string& placement) override {
    Note("element {} {} {}", int(element.rewardType), slot, placement);
  }
  bool IsSubscriptionActive() override { return isSubscribed; }
  bool IsAdBoostActive() override { return adBoost > 0; }
  double ADRevenue() override { return adBoost; }

  void SendStatLevelChanged(int level, int before, int id, int grade, bool) override {
    Note("level {} after {} of {} {}", level, before, id, grade);
  }
  void SendStatGradeChanged(int id, int, bool, int before, int grade) override {
    Note("grade {} after {} of {}", grade, before, id);
  }
  void SendGetStaffSkin(const std::string& id, const std::string& placement,
                        const std::string& price) override {
    Note("skin {} {} {}", id, placement, price);
  }
  void SendGetHardStat(const std::string& source, double amount, int) override {
    Note("hard {} {}", source, amount);
  }
  void GetTicketStat(const std::string& placement, double added, double balance) override {
    Note("tickets {} {} {}", placement, added, balance);
  }

  void ResetRelicWindowOpenedTime() override { Note("pin"); }
  void ShowSecondaryEventInfo(SecondaryEventScheduleData& event) override {
    Note("introduction {}", event.id);
  }

  EEventType type = EEventType::Default;
  std::string heard;
};
