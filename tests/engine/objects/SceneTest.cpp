#include <doctest/doctest.h>

#include "engine/base/Log.h"
#include "engine/base/Mistakes.h"
#include "engine/objects/Scene.h"
#include "engine/tasks/Loop.h"
#include "engine/tasks/Task.h"

namespace {

std::string story;

struct Lamp {
  std::string colour = "warm";
};

class Teller : public Component, public Published<Teller> {
 public:
  void Construct(Lamp& lamp) { story += lamp.colour + " "; }
  void OnCreate() override { story += "create "; }
  void OnEnable() override { story += "enable "; }
  void OnFirstFrame() override { story += "first "; }
  void OnFrame() override { story += "frame "; }
  void OnDisable() override { story += "disable "; }
  void OnDestroy() override { story += "destroy "; }
  void Tell(int times) { story += std::string(size_t(times), '!'); }
  OPERATIONS(Tell)
};
COMPONENT(Teller)

std::string Told() { return std::exchange(story, ""); }

struct World {
  Run run;
  Lamp lamp;
  World() {
    Told();
    Scene::Get().Services().BindInstance(lamp);
  }
};

class Buyer : public Component {
 public:
  std::string goods = "a whole cake with candles";
  Ref<Teller> teller;
  Task<> Buy() {
    co_await Seconds(1);
    story += "bought " + goods;
    teller->Tell(3);
    story += " and told";
  }
};

class Oven : public Component {
 public:
  std::string dish = "a whole cake with candles";
  Ref<Oven> neighbour;
  Routine<> Bake(double seconds) {
    AtEnd clean([this] { story += "clean after " + dish + (neighbour ? " " : " alone"); });
    co_await Seconds(seconds);
    if (seconds > 1) throw std::runtime_error("burnt");
  }
  OPERATIONS(Bake)
};

class Haunted : public Component {
 public:
  void OnDestroy() override {
    story += "boo ";
    for (int i = 0; i < 9; ++i) Owner().Parent()->AddChild("ghost");
  }
};

class Clumsy : public Component {
 public:
  void OnFrame() override { Ref<Teller>()->Tell(1); }
};

}  // namespace

TEST_CASE("a component's steps come in their order, and it lives to the frame's end") {
  World world;
  auto& object = Scene::Get().Root().AddChild("speaker");
  Ref<Teller> teller = &object.Add<Teller>();
  CHECK(Told() == "warm create enable ");
  CHECK(Teller::Get() == teller.Get());
  Loop::Frame(0.01);
  Loop::Frame(0.01);
  CHECK(Told() == "first frame frame ");

  object.SetActive(false);
  Loop::Frame(0.01);
  CHECK(Told() == "disable ");
  object.SetActive(true);
  object.Destroy();
  CHECK(object.IsBeingDestroyed());
  CHECK(teller);
  Loop::Frame(0.01);
  CHECK(Told() == "enable frame disable destroy ");
  CHECK_FALSE(teller);
  CHECK_FALSE(Teller::Get());
}

TEST_CASE("what a template builds wakes when all of it stands") {
  World world;
  {
    Instantiation building;
    auto& object = Scene::Get().Root().AddChild("a");
    object.Add<Teller>();
    object.AddChild("b").Add<Teller>();
    CHECK(Told() == "");
  }
  CHECK(Told() == "warm create enable warm create enable ");
}

TEST_CASE("templates find classes and operations by name") {
  World world;
  auto* type = ComponentType::Find("Teller");
  REQUIRE(type);
  auto& component = Scene::Get().Root().AddChild("a").Attach(type->create(), *type);
  Told();
  OperationList list("Tell");
  type->operations(component, list);
  REQUIRE(list.found);
  list.found({.argument = "3", .finger = {}});
  CHECK(Told() == "!!!");
}

TEST_CASE("routines end with their object's activity") {
  World world;
  auto& object = Scene::Get().Root().AddChild("a");
  auto& teller = object.Add<Teller>();
  auto handle = teller.StartRoutine([]() -> Routine<> { co_await Seconds(100); });
  CHECK(handle.IsRunning());
  object.SetActive(false);
  CHECK_FALSE(handle.IsRunning());
}

TEST_CASE("a routine that an operation returns runs on its component, and cleans up however it ends") {
  Mistakes::endTheGame = false;
  auto world = std::make_unique<World>();
  auto& object = Scene::Get().Root().AddChild("kitchen");
  auto& oven = object.Add<Oven>();
  oven.neighbour = &Scene::Get().Root().AddChild("next door").Add<Oven>();
  auto press = [&](const char* call) { FindOperation(object, call)({}); };
  const std::string cleaned = "clean after a whole cake with candles ";

  press("Bake(1)");
  CHECK(Told() == "");
  SUBCASE("at its end") { Loop::Frame(1); }
  SUBCASE("by a mistake") {
    press("Bake(2)");
    Loop::Frame(1);
    CHECK(Told() == cleaned);
    Loop::Frame(1);
  }
  SUBCASE("when it is stopped") { oven.StopRoutines(); }
  SUBCASE("with its component") {
    object.Destroy();
    Loop::Frame(0.1);
  }
  SUBCASE("with the run") { world.reset(); }
  CHECK(Told() == cleaned);
  Mistakes::endTheGame = true;
}

TEST_CASE("a destroyed component's task runs on, and finds what went with it gone") {
  World world;
  auto& object = Scene::Get().Root().AddChild("a");
  auto& buyer = object.Add<Buyer>();
  buyer.teller = &object.Add<Teller>();
  auto buying = buyer.Buy();
  Ref<Buyer> link = &buyer;
  object.Destroy();
  Loop::Frame(0.5);
  CHECK_FALSE(link);
  CHECK_FALSE(Ref<Buyer>(&buyer));
  CHECK_FALSE(buyer.StartRoutine([]() -> Routine<> { co_await Seconds(1); }).IsRunning());
  CHECK_THROWS_WITH(buyer.Owner(), "this component is gone, or was never set");
  Told();
  Loop::Frame(0.5);
  CHECK(Told() == "bought a whole cake with candles");
  CHECK_THROWS_WITH(buying.Result(), "this Teller is gone, or was never set");
}

TEST_CASE("one component's mistake does not stop the others") {
  World world;
  Mistakes::endTheGame = false;
  auto& object = Scene::Get().Root().AddChild("a");
  object.Add<Clumsy>();
  object.Add<Teller>();
  Told();
  std::string logged;
  Log::Listen([&](auto& entry) { logged += entry.text; });
  Loop::Frame(0.1);
  CHECK(Told() == "first frame ");
  CHECK(logged.ends_with("this Teller is gone, or was never set"));
  Mistakes::endTheGame = true;
}

TEST_CASE("what is destroyed takes along what stands in it, and what that leaves behind") {
  World world;
  auto& house = Scene::Get().Root().AddChild("house");
  for (int i = 0; i < 9; ++i) house.AddChild("room").Add<Haunted>();
  house.Destroy();
  CHECK(house.Children()[0]->IsBeingDestroyed());
  Told();
  Loop::Frame(0.1);
  CHECK(Told() == "boo boo boo boo boo boo boo boo boo ");
  CHECK(Scene::Get().Root().Children().empty());
}

TEST_CASE("a component that is switched off and on before its first frame has one first frame") {
  World world;
  auto& object = Scene::Get().Root().AddChild("a");
  object.Add<Teller>();
  object.SetActive(false);
  object.SetActive(true);
  Told();
  Loop::Frame(0.1);
  CHECK(Told() == "first frame ");
}

TEST_CASE("an object can change its parent and keep its place in the world") {
  World world;
  auto& root = Scene::Get().Root();
  auto& table = root.AddChild("table");
  table.SetPosition({3, 0, 0});
  table.SetTurn(Quaternion::Euler({0, 90, 0}));
  table.SetScale({2, 2, 2});
  auto& plate = root.AddChild("plate");
  plate.SetPosition({1, 1, 1});
  plate.SetParent(table, true);
  CHECK((plate.WorldPosition() - Vector3{1, 1, 1}).Length() < 1e-5f);
  CHECK((plate.World().x - Vector3{1, 0, 0}).Length() < 1e-5f);
  table.SetPosition({4, 0, 0});
  CHECK((plate.WorldPosition() - Vector3{2, 1, 1}).Length() < 1e-5f);

  auto& hidden = root.AddChild("about to pop up");
  hidden.SetScale({0, 0, 0});
  hidden.SetParent(table, true);
  hidden.SetScale({.5f, .5f, .5f});
  CHECK((hidden.World().x - Vector3{1, 0, 0}).Length() < 1e-5f);
  hidden.SetParent(root);

  auto& cup = table.AddChild("cup");
  cup.SetSiblingIndex(0);
  CHECK(table.Children().front() == &cup);
  CHECK(plate.SiblingIndex() == 1);
}
