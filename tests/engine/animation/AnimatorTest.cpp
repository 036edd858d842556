#include <doctest/doctest.h>
#include <fmt/format.h>

#include "engine/animation/Animator.h"
#include "engine/animation/WaitForIdle.h"
#include "engine/objects/Scene.h"
#include "engine/tasks/Loop.h"

namespace {

std::string story;

class Listener : public Component, public Animatable {
 public:
  float alpha = 1;
  int shakes = 0;

  std::optional<Property> FindProperty(std::string_view name) override {
    if (name != "alpha") return {};
    return Property{[this](float value) { alpha = value; }, 1};
  }
  void Opened() { story += "opened "; }
  void Started() { story += "started "; }
  void Hide() {
    story += "hide ";
    Owner().Find<Animator>()->SetTrigger("Close");
  }
  void Closed(int times) {
    story += fmt::format("closed{} ", times);
    Owner().SetActive(false);
  }
  void Shake() { ++shakes; }
  OPERATIONS(Opened, Started, Hide, Closed, Shake)
};

struct World {
  Run run;
  SceneObject& window = Scene::Get().Root().AddChild("window");
  Listener& listener = window.Add<Listener>();
  Clips motions = ReadNamedMotions(R"({"motion": {
    "unit": "milliseconds",
    "windowOpen": {"time": 260, "from": {"scale": 0.8, "alpha": 0}, "ease": "back out"},
    "windowClose": {"time": 160, "to": {"scale": 0.9, "alpha": 0}, "ease": "quad in"},
    "tapUp": {"time": 140, "scale": 1.04},
    "rowsAppear": {"time": 200, "each": 40, "most": 2, "from": {"down": 40, "alpha": 0}, "ease": "linear"}}})");

  World() { story.clear(); }
  Animator& Animate(SceneObject& object, std::string_view lines) {
    auto file = LinesFile::Parse("test.ui", lines);
    auto plan = std::make_shared<AnimatorPlan>();
    for (auto& line : file.lines) plan->Add(line, motions, file);
    CHECK(file.problems == std::vector<std::string>{});
    auto& animator = object.Add<Animator>();
    animator.Use(plan);
    return animator;
  }
};

void Pass(double seconds, double frame) {
  for (; seconds > 1e-6; seconds -= frame) Loop::Frame(std::min(seconds, frame));
}

}  // namespace

TEST_CASE("a trigger moves the object and all below that know it, and calls its moments once and in order") {
  for (double frame : {.01, .1, 1.}) {
    CAPTURE(frame);
    World world;
    auto& row = world.window.AddChild("row");
    auto& animator = world.Animate(world.window,
                                   "on Open windowOpen start=Started end=Opened then=Wait\n"
                                   "on Wait time=100 scale=1,2,1 loop=yes call=.5:Shake\n"
                                   "on Close windowClose end=Closed(2)\n");
    world.Animate(row, "on Open time=1000 x=0,10 ease=linear\non Other time=10 x=0,1");
    animator.SetTrigger("Open");
    CHECK(story == "");  // whoever sets it finishes first
    Loop::Frame(0);
    CHECK(story == "started ");
    CHECK(animator.ClipName() == "windowOpen");
    CHECK(world.window.Scale().x == doctest::Approx(.8));
    CHECK(world.listener.alpha == 0);

    Pass(1, frame);
    CHECK(story == "started opened ");
    CHECK(animator.StateName() == "Wait");
    CHECK(world.listener.shakes == 7);  // in .74 seconds
    CHECK(animator.Progress() == doctest::Approx(.4).epsilon(.01));
    CHECK(world.listener.alpha == 1);
    CHECK(row.Position().x == doctest::Approx(10));

    animator.SetTrigger("Close");
    Pass(1, frame);
    CHECK(story == "started opened closed2 ");
    CHECK(world.window.Scale().x == 1);  // hidden by its own operation: all is at rest again
    CHECK(world.listener.alpha == 1);
  }
}

TEST_CASE("what an operation starts goes on from its exact moment") {
  World world;
  auto& animator = world.Animate(world.window,
                                 "on Open time=200 end=Hide\n"
                                 "on Close time=1000 x=0,10,20 end=Closed");
  animator.SetTrigger("Open");
  Loop::Frame(0);
  Loop::Frame(.7);
  CHECK(world.window.Position().x == doctest::Approx(10).epsilon(.001));
}

TEST_CASE("conditions choose what plays, layer by layer, and it changes softly") {
  World world;
  auto plan = AnimatorPlan::Parse("test",
                                  "blend 200\n"
                                  "clip walk time=1000 loop=yes\n"
                                  "  x=0,8 y=5\n"
                                  "clip idle time=1000 loop=yes y=1\n"
                                  "clip carry y=3 z=3\n"
                                  "clip wave time=500 z=7\n"
                                  "layer\n"
                                  "  play walk when=Speed>.1 pace=Speed/2\n"
                                  "  play idle\n"
                                  "layer\n"
                                  "  play carry when=Tray,Kind=2\n"
                                  "  on Wave wave\n");
  auto& animator = world.window.Add<Animator>();
  std::string left;
  animator.stateLeft.Subscribe(&animator, [&](std::string_view name) { left += std::string(name) + " "; });
  animator.Use(plan);
  auto At = [&] { return world.window.Position(); };
  Pass(.3, .1);
  CHECK(animator.ClipName() == "idle");
  CHECK(At() == Vector3{0, 1, 0});

  animator.SetFloat("Speed", 1);
  Loop::Frame(0);
  CHECK(animator.ClipName() == "walk");
  CHECK(At().y == 1);
  Loop::Frame(.1);
  CHECK(At().y == doctest::Approx(3));  // half way
  Loop::Frame(.4);
  CHECK(At().y == 5);
  CHECK(At().x == doctest::Approx(2));  // at half its pace

  animator.SetBool("Tray", true);
  Loop::Frame(.2);
  CHECK(animator.ClipName(1) == "");
  animator.SetInt("Kind", 2);
  Pass(.4, .2);
  CHECK(animator.ClipName(0) == "walk");
  CHECK(animator.ClipName(1) == "carry");
  CHECK(At().y == 3);
  CHECK(At().z == 3);

  animator.SetTrigger("Wave");
  Pass(.3, .3);
  CHECK(At().y == doctest::Approx(5));
  CHECK(At().z == 7);
  Pass(.5, .25);
  CHECK(animator.StateName(1) == "carry");
  CHECK(left == "idle carry Wave ");
}

TEST_CASE("clips queue up behind one another") {
  World world;
  auto& animator = world.Animate(world.window,
                                 "on look time=300 loop=yes\n"
                                 "on touch time=200\n"
                                 "on sleep time=400\n");
  std::string told;
  animator.stateEnded.Subscribe(&animator, [&](std::string_view name) { told += std::string(name) + " "; });
  animator.Play("look");
  animator.Queue("touch");
  animator.Queue("sleep");
  Loop::Frame(0);
  CHECK(animator.StateName() == "look");
  Loop::Frame(.45);
  CHECK(animator.StateName() == "touch");
  CHECK(animator.Progress() == doctest::Approx(.75));
  Loop::Frame(5);
  CHECK(told == "look touch sleep ");
  CHECK(animator.Progress() == 1);
}

TEST_CASE("a flag plays the state of its name while it is on; a loop isn't begun anew") {
  World world;
  auto& animator = world.Animate(world.window,
                                 "on IsFull time=1000 loop=yes x=0,10\n"
                                 "on Tap time=100 x=3\n");
  animator.SetBool("IsFull", true);
  Pass(.5, .1);
  animator.SetBool("IsFull", true);
  animator.SetTrigger("IsFull");
  Loop::Frame(.1);
  CHECK(world.window.Position().x == doctest::Approx(6));
  animator.SetTrigger("Tap");
  Loop::Frame(.05);
  CHECK(world.window.Position().x == 3);
  Loop::Frame(.1);
  CHECK(animator.StateName() == "IsFull");
  animator.SetBool("IsFull", false);
  Loop::Frame(.1);
  CHECK(animator.StateName() == "");
  CHECK(world.window.Position().x == 0);
}

TEST_CASE("a flag's change plays once what is named after it, and then what its conditions choose") {
  World world;
  auto& animator = world.window.Add<Animator>();
  animator.Use(AnimatorPlan::Parse("test",
                                   "clip carry time=1000 loop=yes\n"
                                   "clip idle time=1000 loop=yes\n"
                                   "layer\n"
                                   "  play carry when=Tray\n"
                                   "  play idle\n"
                                   "  on +Tray time=100 end=Started\n"
                                   "  on !Tray time=100 end=Opened\n"));
  Loop::Frame(0);
  std::string entered;
  animator.stateEntered.Subscribe(&animator,
                                  [&](std::string_view name) { entered += std::string(name) + " "; });
  for (bool isOn : {true, true, false, false}) {
    animator.SetBool("Tray", isOn);
    Pass(.3, .1);
  }
  CHECK(entered == "carry +Tray carry idle !Tray idle ");  // no change, no beginning
  CHECK(story == "started opened ");
}

TEST_CASE("keys take the moments of their clip if there are as many") {
  World world;
  world.Animate(world.window, "on Open time=1000 at=0,.8,1 x=0,5,6 y=0,10 z=0:0,.5:4,1:4 ease=linear")
      .SetTrigger("Open");
  Loop::Frame(0);
  Loop::Frame(.8);
  CHECK(world.window.Position() == Vector3{5, 8, 4});
}

TEST_CASE("an object floats about the place at which code puts it") {
  World world;
  world.Animate(world.window, "on Wait time=1000 y=0,8,0 loop=yes").SetTrigger("Wait");
  for (float x : {10.f, 20.f, 30.f}) {
    world.window.SetPosition({x, 100, 0});
    Loop::Frame(.25);
    CHECK(world.window.Position().x == x);
    CHECK(world.window.Position().y > 103);
    CHECK(world.window.Position().y <= 108);
  }
}

TEST_CASE("rows appear one after the other") {
  World world;
  for (int i = 0; i < 4; ++i) {
    auto& row = world.window.AddChild("row");
    row.Add<Listener>();
    world.Animate(row, "on Open rowsAppear");
  }
  world.Animate(world.window, "").SetTrigger("Open");
  Loop::Frame(0);
  Loop::Frame(.1);
  std::vector<int> places;
  for (auto* row : world.window.Children()) places.push_back(int(std::lround(row->Position().y)));
  CHECK(places == std::vector<int>{20, 28, 36, 36});
}

TEST_CASE("mistakes in a plan are told with their lines") {
  Run run;
  auto file = LinesFile::Parse("a.ui",
                               "on Open windowOpn\n"
                               "on Open time=soon scale=1,x\n"
                               "on Open call=Burst ease=odd\n"
                               "play walk when=Speed>fast pace=Speed/0\n");
  AnimatorPlan plan;
  Clips clips{{"windowOpen", {}}, {"walk", {}}};
  for (auto& line : file.lines) plan.Add(line, clips, file);
  CHECK(file.problems == std::vector<std::string>{
                             "a.ui:1: nothing moves like 'windowOpn', did you mean 'windowOpen'?",
                             "a.ui:2: 'soon' is no time in milliseconds",
                             "a.ui:2: '1,x' is no list of keys",
                             "a.ui:3: there is no ease 'odd'",
                             "a.ui:3: 'Burst' is no moment, as in .5:Burst",
                             "a.ui:4: 'Speed>fast' is no condition, as in Speed>.1",
                             "a.ui:4: 'Speed/0' is no pace, as in Speed/4",
                         });
}

TEST_CASE("equal figures begin to idle one by one within a second and a half, each time they are shown") {
  World world;
  std::vector<Animator*> crowd;
  for (int i = 0; i < 20; ++i) {
    auto& object = world.window.AddChild("figure");
    crowd.push_back(&world.Animate(object, "on StartIdle time=600 scale=1,1.1,1 loop=yes"));
    object.Add<WaitForIdle>().animator = crowd.back();
  }
  auto idle = [&] {
    return std::ranges::count_if(crowd, [](auto* animator) { return animator->StateName() == "StartIdle"; });
  };
  for (int i = 0; i < 2; ++i) {
    Pass(.75, .05);
    CHECK(idle() > 3);
    CHECK(idle() < 17);
    Pass(.8, .05);
    CHECK(idle() == 20);
    world.window.SetActive(false);
    world.window.SetActive(true);
  }
}
