#include "engine/ui/ElementKinds.h"

#include <algorithm>
#include <utility>

#include <fmt/format.h>

#include "engine/base/Lines.h"
#include "engine/base/Lists.h"
#include "engine/input/Touchable.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Button.h"
#include "engine/ui/Effect.h"
#include "engine/ui/Look.h"
#include "engine/ui/Picture.h"
#include "engine/ui/ScreenRoot.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Shade.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TemplateLine.h"
#include "engine/ui/Text.h"

namespace {

constexpr int kMostCells = 100;  // side by side

using Node = Blueprint::Node;
using ReadKind = void (*)(TemplateLine& line, Node& node, const Node* parent);

void ReadBox(TemplateLine&, Node& node, const Node*) {
  node.layout.align = {.5f, .5f};
  node.layout.fillsColumn = true;
}

void ReadPoint(TemplateLine&, Node&, const Node*) {}

void ReadRow(TemplateLine&, Node& node, const Node*) {
  node.layout.flow = Layout::Row;
  node.layout.align = {0, .5f};
  node.layout.fillsColumn = true;
}

void ReadColumn(TemplateLine&, Node& node, const Node*) {
  node.layout.flow = Layout::Column;
  node.layout.fillsColumn = true;
}

void ReadGrid(TemplateLine& line, Node& node, const Node*) {
  node.layout.flow = Layout::Grid;
  node.layout.fillsColumn = true;
  float across = line.TakeNumber("across").value_or(float(node.layout.across));
  if (across < 1 || across > kMostCells) {
    line.Complain(fmt::format("across takes 1 to {}, not {}", kMostCells, across));
  } else {
    node.layout.across = int(across);
  }
}

void ReadList(TemplateLine& line, Node& node, const Node* parent) {
  ReadColumn(line, node, parent);
  node.layout.gap = Look::Get().Number("space", "betweenRows");
  node.cutsTopAndBottom = node.catchesTouches = true;
  node.steps.push_back([](Element& element) { element.Add<ScrollView>(); });
}

void ReadSpace(TemplateLine&, Node& node, const Node* parent) {
  if (parent) node.layout.size[parent->layout.flow == Layout::Column] = kFill;
}

// Darkens all that lies behind the element that it stands in, and keeps touches from it.
void ReadDim(TemplateLine&, Node& node, const Node*) {
  node.layout.isAnchored = node.isBehind = node.catchesTouches = true;
  node.layout.size = {6000, 6000};
  node.steps.push_back(
      [colour = Look::Get().GetColour("dim")](Element& element) { element.Add<Shade>().colour = colour; });
}

void ReadButton(TemplateLine& line, Node& node, const Node*) {
  auto& layout = node.layout;
  layout.flow = Layout::Column;
  layout.align = {.5f, .5f};
  layout.gap = 10;
  layout.pad = {22, 0, 22, Look::Get().Number("lip", "button")};
  node.catchesTouches = true;
  auto look = line.TakeWord();
  auto sprite = look ? line.FindSprite("ui-button-" + *look) : nullptr;
  node.steps.push_back([sprite](Element& element) {
    if (sprite) {
      auto& back = element.Add<Picture>();
      back.isBack = true;
      back.SetSprite(sprite);
    }
    element.Add<Button>();
  });
}

void ReadText(TemplateLine& line, Node& node, const Node*) {
  auto& look = Look::Get();
  TextStyle style{.colour = look.GetColour("ink"), .outlineColour = look.GetColour("text.outline")};
  while (auto word = line.TakeWord()) {
    if (auto* found = look.FindText(*word)) {
      style = *found;
    } else {
      line.Complain(fmt::format("no text style '{}'{}", *word, DidYouMean(*word, look.TextWords())));
    }
  }
  auto text = std::exchange(line.text, {}).value_or("");
  if (size_t at = text.rfind(" @"); at != text.npos) {  // "Install @9001"
    node.caption = text.substr(at + 2);
    text.resize(at);
  }
  auto colour = line.TakeColour("colour");
  auto outline = line.TakeNumber("outline"), least = line.TakeNumber("least");
  node.steps.push_back([=](Element& element) {
    auto& shown = element.Add<Text>();
    shown.colour = colour;
    shown.outline = outline;
    if (least) shown.SetLeast(*least);
    shown.SetStyle(style);
    shown.SetText(text);
  });
}

// It colours art; `alpha` makes it fainter.
Colour TakeTint(TemplateLine& line) { return line.TakeColour("tint").value_or(Colour{}).WithAlpha(1); }

void ReadImage(TemplateLine& line, Node& node, const Node*) {
  SpriteRef sprite;
  if (auto name = line.TakeWord()) {
    if (*name == "none") {
      node.isActive = false;
    } else {
      sprite = line.FindSprite(*name);
    }
  }
  if (auto size = line.TakeLength("size", "icon")) node.layout.size[0] = *size;
  auto fill = line.TakeNumber("fill").value_or(1);
  if (Blueprint::Find(line.values, "back")) return;
  auto tint = TakeTint(line);
  node.steps.push_back([=](Element& element) {
    auto& picture = element.Add<Picture>();
    picture.tint = tint;
    picture.fill = fill;
    picture.SetSprite(sprite);
  });
}

void ReadBar(TemplateLine& line, Node& node, const Node*) {
  auto& look = Look::Get();
  auto word = line.TakeWord().value_or("progress");
  auto colour = look.FindColour("bar." + word);
  if (!colour) line.Complain(fmt::format("no bar colour '{}'{}", word, DidYouMean(word, look.ColourWords())));
  auto frame = line.FindSprite("ui-bar-frame"), filling = line.FindSprite("ui-bar-fill");
  auto knob = line.TakeSprite("knob").value_or(nullptr);
  auto value = line.TakeNumber("value").value_or(0);
  node.catchesTouches = knob != nullptr;
  node.steps.push_back([=](Element& element) {
    auto& bar = element.Add<Bar>();
    bar.isBack = true;
    bar.frame = frame;
    bar.knob = knob;
    bar.fill = value;
    bar.tint = colour.value_or(Colour{});
    bar.SetSprite(filling);
    if (knob) element.Add<Slider>();
  });
}

void ReadEffect(TemplateLine& line, Node& node, const Node*) {
  node.layout.isAnchored = true;
  node.steps.push_back(
      [name = line.TakeWord().value_or("")](Element& element) { element.Add<Effect>().name = name; });
}

constexpr std::pair<std::string_view, ReadKind> kKinds[] = {
    {"box", ReadBox},     {"row", ReadRow},     {"column", ReadColumn}, {"grid", ReadGrid},
    {"list", ReadList},   {"space", ReadSpace}, {"dim", ReadDim},       {"button", ReadButton},
    {"text", ReadText},   {"image", ReadImage}, {"bar", ReadBar},       {"effect", ReadEffect},
    {"point", ReadPoint}, {"node", ReadPoint}};

void ReadLayout(TemplateLine& line, Node& node) {
  auto& layout = node.layout;
  if (auto width = line.TakeLength("width", "size")) {
    layout.size[0] = *width;
    layout.fillsColumn = false;
  }
  if (auto height = line.TakeLength("height", "size")) layout.size[1] = *height;
  if (auto pad = line.TakeNumbers("pad", "space"); !pad.empty()) {
    for (size_t i = 0; i < 4; ++i)
      layout.pad[i] = pad[pad.size() == 4 ? i : i % std::min<size_t>(pad.size(), 2)];
  }
  layout.gap = line.TakeNumber("gap", "space").value_or(layout.gap);
  layout.shift = {line.TakeNumber("x").value_or(0), line.TakeNumber("y").value_or(0)};
  layout.align = line.TakePoint("align").value_or(layout.align);
  if (auto at = line.TakePoint("at")) {
    layout.isAnchored = true;
    layout.at = layout.pivot = *at;
  }
  layout.pivot = line.TakePoint("pivot").value_or(layout.pivot);
}

void ReadBack(TemplateLine& line, Node& node) {
  auto sprite = line.TakeSprite("back").value_or(nullptr);
  if (!sprite) return;
  node.catchesTouches = true;
  // Titles on an awning have an outline in a darker tone of its colour.
  auto tintWord = line.Take("tint").value_or("");
  auto textOutline =
      sprite->name == "ui-header" ? Look::Get().FindColour("headerOutline." + tintWord) : std::nullopt;
  auto tint = TakeTint(line);
  node.steps.insert(node.steps.begin(), [=](Element& element) {  // drawn first
    auto& back = element.Add<Picture>();
    back.isBack = true;
    back.tint = tint;
    back.textOutline = textOutline;
    back.SetSprite(sprite);
  });
}

using TouchEvent = Event<const Touch&> Touchable::*;

void ReadGesture(TemplateLine& line, Node& node, std::string_view name, TouchEvent event) {
  auto operation = line.Take(name);
  if (!operation) return;
  node.calls.push_back({*operation, line.place});
  node.catchesTouches = true;
  node.steps.push_back([call = *operation, event](Element& element) {
    auto& touchable = Touchable::Of(element);
    (touchable.*event).Subscribe(&touchable, [&element, call](const Touch& touch) {
      auto operation = FindOperation(element, call);
      if (operation) operation(touch.position * (1 / ScreenRoot::Get().PixelsPerUnit()));
    });
  });
}

void ReadGestures(TemplateLine& line, Node& node) {
  bool isPressed = Blueprint::Find(line.values, "press");
  if (isPressed && line.kind != "button") {
    node.steps.push_back([](Element& element) { element.Add<Button>(); });
  }
  ReadGesture(line, node, "press", &Touchable::clicked);
  ReadGesture(line, node, "hold", &Touchable::held);
  ReadGesture(line, node, "dragStart", &Touchable::dragBegan);
  ReadGesture(line, node, "drag", &Touchable::dragged);
  ReadGesture(line, node, "dragEnd", &Touchable::dragEnded);
}

}  // namespace

bool IsElementKind(std::string_view kind) {
  return Contains(kKinds, kind, [](auto& entry) { return entry.first; });
}

std::vector<std::string> ElementKinds() {
  std::vector<std::string> names;
  for (auto& [name, read] : kKinds) names.emplace_back(name);
  return names;
}

void ReadElement(TemplateLine& line, Node& node, const Node* parent) {
  if (line.TakeWord("hidden")) node.isActive = false;
  std::ranges::find(kKinds, line.kind, [](auto& entry) { return entry.first; })->second(line, node, parent);
  ReadLayout(line, node);
  ReadBack(line, node);
  ReadGestures(line, node);
  node.alpha = line.TakeNumber("alpha").value_or(1);
  node.turn = line.TakeNumber("turn").value_or(0);
  if (!line.TakeAnswer("shown").value_or(true)) node.isActive = false;
  line.ComplainAboutRest();
}
