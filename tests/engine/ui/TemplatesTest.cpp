#include <filesystem>

#include <doctest/doctest.h>

#include "engine/base/Log.h"
#include "engine/input/Finger.h"
#include "engine/objects/Scene.h"
#include "engine/tasks/Loop.h"
#include "engine/ui/Button.h"
#include "engine/ui/Picture.h"
#include "engine/ui/ScreenRoot.h"
#include "engine/ui/Templates.h"
#include "engine/ui/Text.h"

namespace {

enum class Mood { Calm, Merry };

class Greeting : public Component {
 public:
  Ref<Text> title;
  Ref<Picture> back;  // of the row
  Ref<Button> closeButton;
  Ref<Element> none;
  std::vector<Ref<Text>> lines;
  int hours = 0;
  Mood mood = Mood::Calm;
  Colour colour{};
  std::vector<float> times{1, 2};
  SpriteRef coin;
  std::string said;
  FIELDS(title, back, closeButton, none, lines, hours, mood, colour, times, coin)

  void Say(std::string word) { said += word; }
  OPERATIONS(Say)
};
COMPONENT(Greeting)

class Stranger : public Component {};  // without its COMPONENT

struct Stage {
  Run run;
  Templates& templates = Templates::Get();
  SceneObject& parent = ScreenRoot::Get();

  Stage() {
    templates.Add("frame", R"(
params colour=shop width
column #frame width=$width
  text windowTitle "$text" #title
  children
  row back=ui-pill tint=$colour #closeButton height=40 press=Say(bye)
)");
  }
};

}  // namespace

TEST_CASE("a class gets its elements, values and operations") {
  Stage stage;
  stage.templates.Add("greeting", R"(
frame "Hello @12" width=300 colour=events
  Greeting hours=4 mood=Merry colour=#ff0000 none=none coin=ui-coin
    back=#box
  row #box back=ui-row width=fill height=50 press=Say(hi)
    text body "one" #lines
    text body "two" #lines
    text body "a sample" #lines sample
  row times=2
)");
  auto* greeting = stage.templates.Create<Greeting>("greeting", stage.parent);
  REQUIRE(greeting);
  CHECK(greeting->title->GetText() == "Hello");
  CHECK(greeting->back->GetSprite()->name == "ui-row");
  CHECK(greeting->closeButton);
  CHECK(greeting->lines.size() == 2);
  CHECK(greeting->hours == 4);
  CHECK(greeting->mood == Mood::Merry);
  CHECK(greeting->colour == Colour{1, 0, 0, 1});
  CHECK(greeting->times.size() == 2);
  CHECK(greeting->coin->name == "ui-coin");
  CHECK(greeting->Owner().Children().size() == 5);

  Loop::Frame(0.01);
  Vector3 centre = greeting->back->Owner().WorldPosition() * ScreenRoot::Get().PixelsPerUnit();
  Finger().Tap({centre.x, centre.y});
  CHECK(greeting->said == "hi");

  auto* copy = stage.templates.Copy(*greeting, stage.parent);
  CHECK(copy->lines[1]->GetText() == "two");
  CHECK(copy->lines[1] != greeting->lines[1]);
}

TEST_CASE("a template's mistakes are all told at once") {
  Stage stage;
  stage.templates.Add("wrong", R"(
frame width=wide #lonely
  Greeting back=#bax hourz=4 mood=Sad closeButton=#text
    lines=none none=none
  text bodi "x" #text widht=3 colour=grean press=Shout
  row #box gap=betweenRow "x"
  buton
)");
  auto problems = stage.templates.Check("wrong");
  std::string all;
  for (auto& problem : problems) all += problem + "\n";
  CHECK(all == R"(frame:3: 'wide' is no number and not in tokens.json under size (used at wrong:2)
wrong:5: no text style 'bodi', did you mean 'body'?
wrong:5: no colour 'grean', did you mean 'grey'?
wrong:5: no attribute 'widht', did you mean 'width'?
wrong:6: 'betweenRow' is no number and not in tokens.json under space, did you mean 'betweenRows'?
wrong:6: row shows no text; put a text line below it
wrong:7: no kind 'buton', did you mean 'button'?
wrong:3: Greeting.back: no element #bax on or below the class's element, did you mean '#box'?
wrong:3: Greeting.mood: knows no 'Sad'
wrong:3: Greeting.hourz: there is no such field, did you mean 'hours'?
wrong:5: no operation 'Shout'
)");
}

TEST_CASE("a slip in a number neither stops the game nor fills its memory") {
  Stage stage;
  for (auto [text, problem] :
       {std::pair{"grid across=0\n  point", "slip:1: across takes 1 to 100, not 0"},
        {"grid across=nan\n  point", "slip:1: 'nan' is no number"},
        {"row\n  point times=-1", "slip:2: times takes 0 to 1000, not '-1'"},
        {"row\n  point times=4000000000", "slip:2: times takes 0 to 1000, not '4000000000'"},
        {"row\n  row times=1000\n    row times=1000\n      point times=1000",
         "slip: more than 20000 elements"}}) {
    Templates templates;
    templates.Add("slip", text);
    CHECK(templates.Check("slip") == std::vector<std::string>{problem});
    CHECK(templates.Create("slip", stage.parent));
  }
}

TEST_CASE("a template without the wanted class tells why") {
  Stage stage;
  std::string log;
  Log::Listen([&](const LogEntry& entry) { log += entry.text + "\n"; });
  stage.templates.Add("unknown", "row\n  Stranger");
  stage.templates.Add("forgotten", "row");
  CHECK_FALSE(stage.templates.Create<Stranger>("unknown", stage.parent));
  CHECK_FALSE(stage.templates.Create<Greeting>("forgotten", stage.parent));
  CHECK(log ==
        "unknown has no Stranger: the class's source file lacks its line COMPONENT(…)\n"
        "forgotten has no Greeting: no line of the template names it\n");
}

TEST_CASE("a window's pictures can be read before it is made") {
  Stage stage;
  auto preparing = stage.templates.Prepare("BoostWindow");
  CHECK_FALSE(preparing.IsDone());
  while (!preparing.IsDone()) Loop::Frame(0.001);
  CHECK(
      stage.templates.Create("BoostWindow", stage.parent)->FindBelow<Picture>()->GetSprite()->image.Width(0) >
      0);
}

TEST_CASE("a closed window's pictures go when others have been opened after it") {
  Stage stage;
  std::weak_ptr<const Sprite> picture;
  auto open = [&](const std::string& name, const std::string& sprite) {
    stage.templates.Add(name, "row\n  image " + sprite);
    auto* window = stage.templates.Create(name, stage.parent);
    picture = window->FindBelow<Picture>()->GetSprite();
    window->Destroy();
    Loop::Frame(0.1);
    return picture;
  };
  auto first = open("first", "ui-star-on");
  CHECK(first.lock());  // it may soon open again
  for (int i = 0; i < 8; ++i) open("other" + std::to_string(i), "ui-coin");
  CHECK_FALSE(first.lock());
  CHECK(picture.lock());
  CHECK(stage.templates.Create("first", stage.parent)->FindBelow<Picture>()->GetSprite());
}

TEST_CASE("every window's template is right") {
  Run run;
  int count = 0;
  for (auto& file : std::filesystem::recursive_directory_iterator("content/templates/windows")) {
    if (file.path().extension() != ".ui") continue;
    ++count;
    auto problems = Templates::Get().Check(file.path().lexically_relative("content").string());
    for (auto& problem : problems) FAIL_CHECK(problem);
    Loop::Frame(0.01);
  }
  CHECK(count > 100);
}
