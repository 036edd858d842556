#include "main/FirstGuests.h"

#include <random>

#include "engine/animation/Figure.h"
#include "engine/animation/Tween.h"
#include "engine/base/Lists.h"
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
#include "sound/SoundsManager.h"

namespace {

constexpr int kGuests = 12;
constexpr int kHereAlready = 5;  // when the player comes
constexpr float kTilesPerSecond = 2.8f;
constexpr float kDishSize = 0.33f;  // carried dishes are a third of those on pictures
constexpr float kStep = 0.22f;      // seconds from beside a chair onto it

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

void Face(SceneObject& person, float turn) { person.SetTurn(Quaternion::About({0, 1, 0}, turn)); }

Tween Glide(SceneObject& person, Vector3 to, Quaternion turn) {
  return Tween(&person).Move(person, to, kStep).Together().Turn(person, turn, kStep);
}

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
  agent.SetEnabled(false);
}

// Walks there and turns as the spot says.
Routine<> WalkAndFace(SceneObject& person, Spot to) {
  co_await Walk(person, to);
  co_await Glide(person, person.Position(), Quaternion::About({0, 1, 0}, to.turn));
}

}  // namespace

struct FirstGuests::Dish {
  std::string_view bench;
  const char *icon, *model;
};

const FirstGuests::Dish& FirstGuests::FindDish(std::string_view bench) {
  static constexpr Dish kDishes[] = {
      {"coffee", "hot-beverage", "dishCup"},  {"donut", "doughnut", "dishDonut"},
      {"pancake", "pancakes", "dishPancake"}, {"ramen", "steaming-bowl", "dishRamen"},
      {"burger", "hamburger", "dishBurger"},  {"juice", "tropical-drink", "dishJuice"},
      {"pizza", "pizza", "dishPizza"},        {"cone", "soft-ice-cream", "dishCone"},
      {"cake", "birthday-cake", "dishCake"},  {"taco", "taco", "dishTaco"},
      {"sushi", "sushi", "dishSushi"},        {"bento", "bento-box", "dishBento"},
  };
  auto* found = std::ranges::find(kDishes, bench, &Dish::bench);
  return found == std::end(kDishes) ? kDishes[0] : *found;
}

void FirstGuests::Begin(LevelScene& shown) {
  scene = &shown;
  bubbles = &ScreenRoot::Get().AddChild<Element>("bubbles");
  bubbles->SetSiblingIndex(0);
  auto& plan = shown.Plan();
  for (auto& table : plan.tables) {
    shown.PlaceTable(table);
    for (auto& chair : table.chairs) {
      if (chair.at && (table.open || plan.pickup)) seats.push_back({.table = &table, .chair = &chair});
    }
  }
  OpenBenches();
  for (int i = 0; i < kGuests; ++i) StartRoutine(Visit(i));
  int number = 0;
  for (auto& spot : plan.staff.waiter.points) StartRoutine(Serve(spot, number++));
}

void FirstGuests::OnDestroy() {
  if (bubbles) bubbles->Destroy();
}

void FirstGuests::OpenBenches() {
  size_t opened = 4;  // places of the first bench; each further one has fewer
  for (auto& bench : scene->Plan().benches) {
    AddSign(bench, opened > 0);
    for (size_t i = 0; i < bench.places.size(); ++i) {
      auto& place = bench.places[i];
      bool isOpen = i < opened;
      auto& model = isOpen ? place.open : place.closed;
      if (model != "none") scene->Place(model, place.at, {{"tint", bench.tint}});
      if (isOpen && i % 2 == 0) StartRoutine(Cook(bench, place));
    }
    opened = opened > 2 ? opened - 2 : 0;
  }
}

void FirstGuests::AddSign(const LevelPlan::Bench& bench, bool isOpen) {
  if (scene->Plan().pickup) scene->Place("signPost", bench.sign);
  auto* sign = AddBubble("BenchIconBubble", bench.bubble * ModelLibrary::Get().Scale());
  if (!sign) return;
  for (auto* id : {"_icon", "_disabledIcon"}) {
    for (auto* picture : FindElements(*sign, id)) {
      picture->SetActive(isOpen == (std::string_view(id) == "_icon"));
      picture->Find<Picture>()->SetSprite(FindDish(bench.dish).icon);
    }
  }
}

Element* FirstGuests::AddBubble(std::string_view name, Vector3 point) {
  auto* bubble = Templates::Get().Create(name, *bubbles);
  if (bubble) bubble->Add<FollowsWorld>().point = point;
  return bubble;
}

Figure& FirstGuests::AddPerson(std::string_view model, const Spot& spot, const ModelSlots& slots) {
  auto& person = Owner().AddChild("person");
  person.SetPosition(LevelScene::ToWorld(spot));
  Face(person, spot.turn);
  auto& figure = person.Add<Figure>();
  figure.Show(ModelLibrary::Get().Make(model, slots));
  figure.Use(Content::Get().Load<AnimatorPlan>("animations/people.motion"));
  auto& agent = person.Add<NavigationAgent>();
  agent.speed = kTilesPerSecond * ModelLibrary::Get().Scale();
  agent.SetEnabled(false);
  return figure;
}

ModelSlots FirstGuests::SomebodysLook() const {
  static const std::vector<std::string> kShirts{"berry", "mango", "#6fa8dc", "teal", "leaf", "coral", "plum"};
  static constexpr const char* kTrousers[] = {"#56607f", "#7b6a5a", "#4d6f73"};
  static constexpr const char* kHairdos[] = {"hairBun", "hairShort", "hairLong"};
  auto& shirts = scene->Plan().palette.guests;
  return {{"skin", "skin" + std::to_string(1 + Roll().Below(4))},
          {"hair", "hair" + std::to_string(1 + Roll().Below(5))},
          {"shirt", OneOf(shirts.empty() ? kShirts : shirts)},
          {"trousers", OneOf(kTrousers)},
          {"hairdo", OneOf(kHairdos)}};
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
  bool isHereAlready = number < kHereAlready;
  if (!isHereAlready) co_await Seconds(number * 0.9);
  for (;;) {
    Seat* seat = FindFreeSeat();
    if (!seat) {
      co_await Seconds(1);
      continue;
    }
    seat->isTaken = true;
    auto& chair = *seat->chair;
    auto& start = std::exchange(isHereAlready, false) ? *chair.at : OneOf(guests.starts);
    auto& figure = AddPerson("person.crowd", start, SomebodysLook());
    auto& person = figure.Owner();
    auto& animator = figure.GetAnimator();
    co_await Walk(person, *chair.at);

    Vector3 beside = person.Position();
    animator.SetBool("sit", chair.pose == "sit");
    co_await Glide(person, LevelScene::ToWorld(*chair.at), Quaternion::About({0, 1, 0}, chair.at->turn));
    co_await Eat(*seat, animator);
    animator.SetTrigger("Happy");
    StartRoutine(Pay(person.Position()));
    co_await Seconds(1);

    animator.SetBool("sit", false);
    co_await Glide(person, beside, person.Turn());
    seat->isTaken = false;
    co_await Walk(person, OneOf(guests.ends));
    person.Destroy();
  }
}

// Where no waiter comes, the guest just has a rest.
Routine<> FirstGuests::Eat(Seat& seat, Animator& guest) {
  co_await Seconds(1);
  if (!scene->Plan().pickup) {
    co_await Seconds(Roll().Between(4, 9));
    co_return;
  }
  seat.wish = &ChooseDish();
  Ref<Element> order = AddBubble("ClientBubble", LevelScene::ToWorld(*seat.chair->at, 2.05f));
  for (auto* icon : FindElements(*order, "icon")) icon->Find<Picture>()->SetSprite(seat.wish->icon);
  for (auto* count : FindElements(*order, "number")) count->SetActive(false);
  Animator::Of(*order).SetTrigger("Open");
  co_await Until([&] { return bool(seat.plate); });
  order->Destroy();
  guest.SetBool("Eat", true);
  co_await Seconds(Roll().Between(4, 8));
  guest.SetBool("Eat", false);
  co_await Tween(&*seat.plate).Scale(*seat.plate, 0, kStep);
  seat.plate->Destroy();
}

// A coin rings, and the amount rises over the table.
Routine<> FirstGuests::Pay(Vector3 where) {
  auto* money =
      AddBubble("MoneyGetForPartOfOrderBubble", where + Vector3{0, 1.3f * ModelLibrary::Get().Scale(), 0});
  if (!money) co_return;
  SoundsManager::Get().PlayOneShotFX(AudioClips::TakeTips, 0.9f, 1.1f);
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

FirstGuests::Seat* FirstGuests::FindWaiting() {
  for (auto& seat : seats) {
    if (seat.wish && !IsBusy(seat.table)) return &seat;
  }
  return nullptr;
}

bool FirstGuests::IsBusy(const void* place) const { return Contains(busy, place); }

Routine<> FirstGuests::Serve(const Spot& rest, int number) {
  auto& colour = scene->Plan().palette.staff;
  auto& waiter =
      AddPerson("waiter.crowd", rest,
                {{"skin", "skin" + std::to_string(1 + number % 4)}, {"apron", colour}, {"band", colour}});
  if (!scene->Plan().pickup) co_return;
  bool isResting = true;
  for (;;) {
    if (auto* seat = FindWaiting()) {
      isResting = false;
      co_await Bring(waiter, *seat);
    } else if (!isResting) {
      isResting = true;
      co_await WalkAndFace(waiter.Owner(), rest);
    }
    co_await Seconds(0.3);
  }
}

Routine<> FirstGuests::Bring(Figure& waiter, Seat& seat) {
  auto& points = scene->Plan().pickup->points;
  auto free = std::ranges::find_if(points, [&](auto& point) { return !IsBusy(&point); });
  if (free == points.end()) co_return;
  busy.insert(busy.end(), {seat.table, &*free});
  auto& plate = Owner().AddChild("plate");
  plate.Add<ModelView>().Show(ModelLibrary::Get().Make(std::exchange(seat.wish, nullptr)->model));
  plate.SetPosition(free->dish * ModelLibrary::Get().Scale());
  plate.SetScale({0, 0, 0});
  Tween(&plate).Scale(plate, kDishSize, kStep, Ease::OutBack);

  co_await WalkAndFace(waiter.Owner(), free->take);
  std::erase(busy, &*free);
  plate.SetParent(waiter.ObjectAt("dish"), true);
  Glide(plate, {}, {});
  waiter.GetAnimator().SetBool("Tray", true);

  if (seat.table->worker) co_await WalkAndFace(waiter.Owner(), *seat.table->worker);
  waiter.GetAnimator().SetBool("Tray", false);
  // From the hand to the table, near the guest.
  Vector3 middle = LevelScene::ToWorld(seat.chair->look, seat.table->tips.y);
  Vector3 guest = LevelScene::ToWorld(*seat.chair->at, seat.table->tips.y);
  plate.SetParent(Owner(), true);
  Glide(plate, Mix(middle, guest, 0.36f), {});
  seat.plate = &plate;
  std::erase(busy, seat.table);
}

// Only what a bench already cooks.
const FirstGuests::Dish& FirstGuests::ChooseDish() const {
  return FindDish(scene->Plan().benches[size_t(Roll().Below(2))].dish);
}
