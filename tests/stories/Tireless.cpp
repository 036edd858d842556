#include "stories/Tireless.h"

#include <cmath>
#include <iostream>

#include <doctest/doctest.h>
#include <malloc.h>
#include <nlohmann/json.hpp>

#include "engine/base/Files.h"
#include "engine/device/Network.h"
#include "engine/input/BackKey.h"
#include "engine/input/Finger.h"
#include "engine/render/Collider.h"
#include "engine/tasks/Application.h"
#include "engine/ui/CentreOf.h"
#include "engine/ui/ScreenRoot.h"
#include "game/base/RandomHelper.h"
#include "game/events/AnimalUserStorage.h"
#include "game/events/SecondaryEventController.h"
#include "game/level/LevelHelper.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/restaurants/RunningLevel.h"
#include "game/shop/ShopSlotDataStorage.h"
#include "level/LevelController.h"
#include "level/Manager.h"
#include "level/benches/Bench.h"
#include "services/local/OutsideWorld.h"
#include "tutorial/TutorialController.h"
#include "ui/loader/LoaderWindow.h"

// In the second year of the calendars, when all kinds of events and seasons come by.
static double BeginTimeOf(unsigned number) {
  constexpr double kHour = 3600, kHoursOfYear = 365 * 24;
  RandomHelper::Seed(number);  // before the game starts
  return Player::kNewYear + kHour * (kHoursOfYear + std::fmod(number * 1009., kHoursOfYear));
}

Tireless::Tireless(unsigned number) : Newcomer(BeginTimeOf(number)), dice(number) {
  Tell(fmt::format("GAME={} ./test Tireless plays this game again", number));
  isKilled = false;
  toleratesErrors = true;  // the network is away at times
  if (Roll(8) == 0) backend.Behave("get_save", {.answer = R"({"country": "ru"})"});  // pays on the web
  books.Follow();
  BeginAnywhere();
}

// What comes last in the output of a game that fails, or hangs.
void Tireless::Tell(const std::string& what) const {
  constexpr unsigned kLongestStep = 60;  // seconds; a frame that never ends can take all memory, too
  std::cout << fmt::format("{:9.2f} {}", Time::RealNow(), what) << std::endl;
  alarm(kLongestStep);
}

// Where he begins

void Tireless::BeginAnywhere() {
  ChangeTheWorld();
  if (int restaurant = Roll(14); restaurant > 0 && restaurant <= 12) {
    Tell(fmt::format("begins in restaurant {}", restaurant));
    LevelController::Get().LoadLevelByIndex(restaurant);
    Wait(3);
  }
  if (Roll(4)) {  // else he has all lessons before him
    std::vector<Lesson> next;
    if (Roll(3)) next.push_back(Lesson(1 + Roll(int(Lesson::BattlePass))));
    Tell(next.empty() ? "knows everything" : fmt::format("knows all but lesson {}", int(next[0])));
    TutorialController::Get()->SkipTutorial(next);
  }
  if (Roll(3) == 0) {
    Tell("goes to the event");
    LevelController::Get().SwitchEventState(false);
    Wait(3);
  }
  PlayerUserStorage::Get().AddChestInStock(1, false);  // as everybody has who comes by the first restaurants
  if (Roll(4)) GetRich();
}

void Tireless::GetRich() {
  if (!Manager::Get() || LoaderWindow::Get()) return;
  Tell("gets rich");
  auto& money = LevelHelper::Get();
  money.AddMoney(std::pow(10, Roll(30)));
  for (auto type : {CurrencyType::Hard, CurrencyType::EventToken, CurrencyType::AdTicket})
    PlayerHelper::Get().AddMoney(type, Roll(OneOf({10, 100, 3000})), "gift");
  for (auto& bench : Manager::Get()->benches) {
    if (!bench->isOpened() && money.CanPay(bench->InstallPrice())) bench->Install();
    for (int i = Roll(30); i > 0 && bench->isOpened() && bench->Lvl() < money.GetMaxBenchLevel(); --i)
      bench->Upgrade();
  }
  if (auto* season = SecondaryEventController::FindFillingEvent()) {
    auto& record = *AnimalUserStorage::Get().GetDataOrCreateNew(season->id, true);
    int levels = int(season->progressData.size()), gifts = int(season->giftData.size());
    record.level = OneOf({Roll(levels), levels});
    for (int gift = 1, last = OneOf({Roll(gifts), gifts - 1}); gift <= last; ++gift)
      record.ClaimGiftReward(gift);
    AnimalUserStorage::Get().UpdateItem(record);
  }
}

// What he does

void Tireless::Play(int steps) {
  struct Habit {
    int often;
    void (Tireless::*follow)();
  };
  static constexpr Habit kHabits[] = {
      {20, &Tireless::TapSomething}, {10, &Tireless::TapAgain},      {50, &Tireless::FollowTheHand},
      {7, &Tireless::GoBack},        {4, &Tireless::Scroll},         {3, &Tireless::Sleep},
      {2, &Tireless::BeKilled},      {3, &Tireless::ChangeTheWorld}, {1, &Tireless::GoHome},
  };
  while (steps-- > 0) {
    int left = Roll(100);
    auto* habit = kHabits;
    while ((left -= habit->often) >= 0) ++habit;
    (this->*habit->follow)();
    Wait(OneOf({.04, .15, .3, .6, 1., 4.}));
    if (!Application::Get().HasFocus()) AwaitWhatIsDue();
    Books::CheckOffers();
    if (Application::Get().IsQuitting()) {
      Tell("starts again");  // he has deleted his account, or chosen his game online
      Restart();
    }
  }
  GoHome();
}

// He has ordered something or watches a video. Some tap again as soon as they can.
void Tireless::AwaitWhatIsDue() {
  constexpr double kUntilMoneyComes = 70;
  Wait(5);
  if (Roll(2)) TapAgain();
  if (Roll(2)) Wait(kUntilMoneyComes, 0.1);
}

std::vector<Tireless::Hint> Tireless::WithinReach() {
  auto& screen = ScreenRoot::Get();
  std::vector<Touchable*> touchables;
  Scene::Get().Root().CollectBelow(touchables);
  std::vector<Hint> things;
  for (auto* touchable : touchables) {
    auto& owner = touchable->Owner();
    auto* element = dynamic_cast<Element*>(&owner);
    auto* body = owner.Find<Collider>();
    if (!touchable->IsActive() || !(element || body)) continue;
    Vector2 place = element ? CentreOf(*element) : screen.PointOver(body->WorldBounds().Centre());
    if (OverlayWatch::AnswerAt(place) != touchable) continue;
    auto* window = owner.FindAbove<BaseWindow>();
    things.push_back({fmt::format("{}.{}", window ? window->Type().name : "", owner.name), place});
  }
  return things;
}

void Tireless::TapThere(Vector2 place) {
  lastTap = place;
  Finger().Tap(place * ScreenRoot::Get().PixelsPerUnit());
}

void Tireless::TapSomething() {
  constexpr int kThatCatchTheEye = 4;
  auto things = WithinReach();
  std::ranges::shuffle(things, dice);
  things.resize(std::min<size_t>(things.size(), kThatCatchTheEye));
  auto chosen = std::ranges::min_element(things, {}, [this](auto& thing) { return taps[thing.what]; });
  if (chosen == things.end()) return;
  ++taps[chosen->what];
  Tell("taps " + chosen->what);
  TapThere(chosen->place);
}

void Tireless::TapAgain() {
  Tell("taps again there");
  TapThere(lastTap);
}

// In a lesson there is nothing else to do. Otherwise he often has his own plans.
void Tireless::FollowTheHand() {
  auto hint = FindHint();
  bool isLed = !hint.what.empty() && (TutorialHole::Get().IsTutorialHoleCut() || Roll(3) == 0);
  if (!isLed) return TapSomething();
  Tell("follows the " + hint.what);
  TapThere(hint.place);
  Roll(2) ? Hurry() : Wait(0.7);
}

// Before the hand shows what comes next he has done something else, in whichever frame that was possible.
void Tireless::Hurry() {
  bool goesBack = Roll(2);
  for (int frames = 20; frames > 0; --frames) {
    Wait(1 / 60., 1 / 60.);
    goesBack ? GoBack() : TapSomething();
  }
}

void Tireless::GoBack() {
  Tell("goes back");
  BackKey::Get().Press();
}

void Tireless::Scroll() {
  Tell("drags");
  Vector2 size = ScreenRoot::Get().Pixels();
  auto anywhere = [&] { return Vector2{size.x * float(Roll(100)) / 100, size.y * float(Roll(100)) / 100}; };
  Drag(anywhere(), anywhere(), OneOf({.1, .3, .8}));
}

void Tireless::Sleep() {
  constexpr double kHour = 3600, kDay = 24 * kHour;
  BeAway(OneOf({10., 70., 600., 4 * kHour, kDay, 8 * kDay}));
}

void Tireless::BeAway(double seconds) {
  Tell(fmt::format("is away for {} seconds", seconds));
  Application::Get().SetFocus(false);
  Application::Get().SetPaused(true);
  Wait(0.2);
  Time::DriveByHand(Time::DeviceUtc() + seconds);
  Application::Get().SetPaused(false);
  Application::Get().SetFocus(true);
}

void Tireless::Restart() {
  Kill();
  Start();
  books.Follow();
  OutsideWorld::Get().configuration = home.folder / "remote.json";
  WaitForStart();
}

void Tireless::BeKilled() {
  Tell("is killed");
  auto place = [] {
    return std::pair(RunningLevel::Get().Id(), PlayerUserStorage::Get().GetData().currentEventId);
  };
  auto before = place();
  auto owned = Books::Owned();
  bool isOnHisWay = LoaderWindow::Get();  // to a restaurant with other coins
  Restart();
  bool isEventOver = place() != before;  // and has taken what belonged to it
  if (!isOnHisWay && !isEventOver) Books::CheckNothingIsLost(owned);
}

bool Tireless::IsHome() {
  return Manager::Get() && !LoaderWindow::Get() && Application::Get().HasFocus() &&
         !WindowController::Get().AnyWindowIsOpenedOrLoading() && !TutorialHole::Get().IsTutorialHoleCut();
}

void Tireless::GoHome() {
  constexpr int kPatience = 150;
  Tell("goes home");
  MendTheWorld();
  for (int tries = 1; !IsHome() && tries < kPatience && !Application::Get().IsQuitting(); ++tries) {
    auto hint = FindHint();
    if (!hint.what.empty()) {
      Tell("follows the " + hint.what);
      TapThere(hint.place);
      Wait(1);  // until it shows what comes next
    } else if (tries % 10 == 0) {
      TapSomething();
    } else if (tries % 4 == 0) {  // some windows close by a tap anywhere
      TapThere({ScreenRoot::Get().Size().x / 2, ScreenRoot::Get().Size().y - 30});
    } else {
      GoOn();
    }
    Wait(0.5);
  }
  if (Application::Get().IsQuitting()) return;
  auto* window = WindowController::Get().ActiveWindow();
  if (!IsHome()) Look("stuck");
  CHECK_MESSAGE(IsHome(), "there is no way out of ", window ? window->Type().name : "the dark");
  Wait(10, 0.1);
  if (IsHome()) Books::CheckBalances();
  BeAway(60);  // then the game asks again for what was paid
  Wait(100, 0.5);
  books.CheckPayments();
  constexpr size_t kMuchMemory = 60 << 20;  // twice as much as it takes; the sanitizers hide it
  CHECK(mallinfo2().uordblks < kMuchMemory);
  if (Roll(3) == 0) GetRich();
}

// What happens around him

void Tireless::ChangeTheWorld() {
  auto& world = OutsideWorld::Get();
  world.payment = OutsideWorld::Payment(Roll(4));
  world.agrees = Roll(2);
  world.watchesToEnd = Roll(3);
  world.areServicesUp = Roll(5);
  Network::Get().assumed = Roll(20) > 0;
  backend.Behave(OneOf({"save", "ts", "authenticate"}), {.httpStatus = 500, .times = Roll(5)});
  HoldSale(Roll(2));
  Tell(fmt::format("lives in a world with payment {}, agreement {}, videos {}, services {}, network {}",
                   int(world.payment), world.agrees ? 1 : 0, world.watchesToEnd, world.areServicesUp,
                   *Network::Get().assumed));
}

void Tireless::MendTheWorld() {
  auto& world = OutsideWorld::Get();
  world.payment = OutsideWorld::Payment::Pays;
  world.watchesToEnd = world.areServicesUp = true;
  Network::Get().assumed = true;
}

void Tireless::HoldSale(bool isOn) {
  Json rows = Json::array();
  for (auto* slot : ShopSlotDataStorage::Get().GetValues()) {
    if (slot->saleStoreId.empty()) continue;
    auto row = *slot;
    row.isSale = isOn;
    rows.push_back(Json::parse(ToJson(row)));
  }
  Json values{{"ActiveKeys", {{"items", {"sale"}}}},
              {"sale", {{"value", 0}, {"versions", Json::array()}, {"shopSlotDataStorage", rows}}}};
  WriteFile(home.folder / "remote.json", values.dump());
}
