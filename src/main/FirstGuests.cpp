#include "main/FirstGuests.h"

#include <map>
#include <random>

#include "engine/animation/Figure.h"
#include "engine/audio/Sound.h"
#include "engine/base/Run.h"
#include "engine/content/Content.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/tasks/Loop.h"
#include "engine/ui/FindElements.h"
#include "engine/ui/FollowsWorld.h"
#include "engine/ui/Picture.h"
#include "engine/ui/ScreenRoot.h"
#include "engine/ui/Templates.h"
#include "engine/ui/Text.h"

namespace {

constexpr int kGuests = 12;
constexpr float kTilesPerSecond = 2.8f;
constexpr float kDishSize = 0.33f;  // carried dishes are a third of those on pictures

struct Dice {
  std::minstd_rand numbers{7};
  int Below(int count) { return int(numbers() % unsigned(count)); }
  float Between(float least, float most) { return least + (most - least) * float(Below(1000)) / 999; }
};
Dice& Roll() { return Run::Get<Dice>(); }

template <class L>
auto& OneOf(const L& list) {
  return list[size_t(Roll().Below(int(std::size(list))))];
}

ModelSlots SomebodysLook() {
  static constexpr const char* kShirts[] = {"berry", "mango", "#6fa8dc", "teal", "leaf", "coral", "plum"};
  static constexpr const char* kTrousers[] = {"#56607f", "#7b6a5a", "#4d6f73"};
  static constexpr const char* kHairdos[] = {"hairBun", "hairShort", "hairLong"};
  return {{"skin", "skin" + std::to_string(1 + Roll().Below(4))},
          {"hair", "hair" + std::to_string(1 + Roll().Below(5))},
          {"shirt", OneOf(kShirts)},
          {"trousers", OneOf(kTrousers)},
          {"hairdo", OneOf(kHairdos)}};
}

void Face(SceneObject& person, float turn) { person.SetTurn(Quaternion::About({0, 1, 0}, turn)); }

Routine<> Walk(SceneObject& person, Spot to) {
  auto& agent = *person.Find<NavigationAgent>();
  auto& animator = person.Find<Figure>()->GetAnimator();
  agent.SetEnabled(true);
  agent.SetDestination(LevelScene::ToWorld(to));
  while (!agent.HasArrived()) {
    animator.SetFloat("Speed", agent.CurrentSpeed());
    co_await NextFrame();
  }
  animator.SetFloat("Speed", 0);
}

}  // namespace

void FirstGuests::Begin(LevelScene& shown) {
  scene = &shown;
  auto& plan = shown.Plan();
  for (auto& table : plan.tables) {
    shown.PlaceTable(table);
    for (auto& chair : table.chairs) {
      if (chair.at) seats.push_back({&chair});
    }
  }
  for (int i = 0; i < kGuests; ++i) StartRoutine(Visit(i));
  size_t opened = 4;  // places of the first bench; each further one has fewer
  for (auto& bench : plan.benches) {
    AddSign(bench, opened > 0);
    for (size_t i = 0; i < bench.places.size(); ++i) {
      auto& place = bench.places[i];
      bool isOpen = i < opened;
      auto& model = isOpen ? place.open : place.closed;
      if (model != "none") shown.Place(model, place.at, {{"tint", bench.tint}});
      if (isOpen && i % 2 == 0) StartRoutine(Cook(bench, place));
    }
    opened = opened > 2 ? opened - 2 : 0;
  }
  int number = 0;
  for (auto& spot : plan.staff.waiter.points) StartRoutine(Serve(spot, number++));
}

void FirstGuests::AddSign(const LevelPlan::Bench& bench, bool isOpen) {
  static const std::map<std::string_view, const char*> kIcons{
      {"coffee", "hot-beverage"}, {"donut", "doughnut"}, {"pancake", "pancakes"}};
  scene->Place("signPost", bench.sign);
  auto* sign = Templates::Get().Create("BenchIconBubble", ScreenRoot::Get());
  if (!sign) return;
  sign->SetSiblingIndex(0);
  sign->Add<FollowsWorld>().point = bench.bubble * ModelLibrary::Get().Scale();
  auto icon = kIcons.find(bench.dish);
  for (auto* id : {"_icon", "_disabledIcon"}) {
    for (auto* picture : FindElements(*sign, id)) {
      picture->SetActive(isOpen == (std::string_view(id) == "_icon"));
      if (icon != kIcons.end()) picture->Find<Picture>()->SetSprite(icon->second);
    }
  }
}

Figure& FirstGuests::AddPerson(std::string_view model, const Spot& spot, const ModelSlots& slots) {
  auto& person = Owner().AddChild("person");
  person.SetPosition(LevelScene::ToWorld(spot));
  Face(person, spot.turn);
  auto& figure = person.Add<Figure>();
  figure.Show(ModelLibrary::Get().Make(model, slots));
  figure.Use(Run::Get<Content>().Load<AnimatorPlan>("animations/people.motion"));
  auto& agent = person.Add<NavigationAgent>();
  agent.speed = kTilesPerSecond * ModelLibrary::Get().Scale();
  agent.SetEnabled(false);
  return figure;
}

FirstGuests::Seat* FirstGuests::FindFreeSeat() {
  std::vector<Seat*> free;
  for (auto& seat : seats) {
    if (!seat.isTaken) free.push_back(&seat);
  }
  return free.empty() ? nullptr : OneOf(free);
}

Routine<> FirstGuests::Visit(int number) {
  auto& guests = scene->Plan().guests;
  co_await Seconds(number * 0.9);
  for (;;) {
    Seat* seat = FindFreeSeat();
    if (!seat) {
      co_await Seconds(1);
      continue;
    }
    seat->isTaken = true;
    auto& figure = AddPerson("person.crowd", OneOf(guests.starts), SomebodysLook());
    auto& person = figure.Owner();
    auto& animator = figure.GetAnimator();
    co_await Walk(person, *seat->chair->at);

    person.Find<NavigationAgent>()->SetEnabled(false);
    Vector3 stood = person.Position();
    person.SetPosition(LevelScene::ToWorld(*seat->chair->at));
    Face(person, seat->chair->at->turn);
    bool sits = seat->chair->pose == "sit";
    animator.SetBool("sit", sits);
    co_await Seconds(Roll().Between(3, 6));
    animator.SetBool("Eat", sits);
    co_await Seconds(Roll().Between(4, 9));
    animator.SetBool("Eat", false);
    animator.SetTrigger("Happy");
    StartRoutine(Pay(person.Position()));
    co_await Seconds(1);

    animator.SetBool("sit", false);
    person.SetPosition(stood);
    seat->isTaken = false;
    co_await Walk(person, OneOf(guests.ends));
    person.Destroy();
  }
}

// A coin rings, and the amount rises over the table.
Routine<> FirstGuests::Pay(Vector3 where) {
  auto* money = Templates::Get().Create("MoneyGetForPartOfOrderBubble", ScreenRoot::Get());
  if (!money) co_return;
  Run::Get<Sound>().Play(Run::Get<Content>().Load<AudioClip>("TakeTips"),
                         {.pitchMin = 0.9f, .pitchMax = 1.1f});
  money->SetSiblingIndex(0);  // behind the HUD
  auto& place = money->Add<FollowsWorld>();
  place.point = where + Vector3{0, 1.3f * ModelLibrary::Get().Scale(), 0};
  for (auto* amount : FindElements(*money, "count"))
    amount->Find<Text>()->SetText(std::to_string(5 * (1 + Roll().Below(4))));
  Animator::Of(*money).SetTrigger("Open");
  co_await Seconds(0.9);
  money->Destroy();
}

Routine<> FirstGuests::Cook(const LevelPlan::Bench& bench, const LevelPlan::CookingPlace& place) {
  auto& cook = AddPerson(
      "chef.crowd", place.cook,
      {{"skin", "skin" + std::to_string(1 + Roll().Below(4))}, {"apron", bench.tint}, {"band", bench.tint}});
  for (;;) {
    cook.GetAnimator().SetBool("Cooking", true);
    co_await Seconds(Roll().Between(4, 8));
    cook.GetAnimator().SetBool("Cooking", false);
    co_await Seconds(Roll().Between(1, 3));
  }
}

Routine<> FirstGuests::Serve(const Spot& rest, int number) {
  auto& plan = scene->Plan();
  auto& waiter = AddPerson("waiter.crowd", rest, {{"skin", "skin" + std::to_string(1 + number % 4)}});
  if (!plan.pickup) co_return;
  auto& tray = waiter.ObjectAt("dish").AddChild("tray");
  auto& dish = tray.Add<ModelView>();
  tray.SetScale({kDishSize, kDishSize, kDishSize});
  co_await Seconds(2 + 3 * number);
  for (;;) {
    auto& point = OneOf(plan.pickup->points);
    co_await Walk(waiter.Owner(), point.take);
    Face(waiter.Owner(), point.take.turn);
    co_await Seconds(0.4);
    dish.Show(ModelLibrary::Get().Make(OneOf(std::vector{"dishCup", "dishDonut", "dishRamen"})));
    tray.SetActive(true);
    waiter.GetAnimator().SetBool("Tray", true);

    auto& table = OneOf(plan.tables);
    if (table.worker) {
      co_await Walk(waiter.Owner(), *table.worker);
      Face(waiter.Owner(), table.worker->turn);
      co_await Seconds(0.6);
    }
    tray.SetActive(false);
    waiter.GetAnimator().SetBool("Tray", false);
    if (Roll().Below(3) == 0) {
      co_await Walk(waiter.Owner(), rest);
      Face(waiter.Owner(), rest.turn);
      co_await Seconds(Roll().Between(1, 3));
    }
  }
}
