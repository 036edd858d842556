#include "engine/ui/BlueprintMaker.h"

#include <algorithm>
#include <cctype>

#include <fmt/format.h>

#include "engine/animation/Animator.h"
#include "engine/base/Lists.h"
#include "engine/base/Numbers.h"
#include "engine/ui/ElementKinds.h"
#include "engine/ui/Look.h"

namespace {

constexpr size_t kMostElements = 20'000;  // a slip of the pen must not fill the memory
constexpr int kMostTimes = 1000;
constexpr int kDeepest = 30;                               // parts in parts
constexpr const char* kCaptionClass = "LocaliztionLabel";  // keeps a text in the player's language

bool IsClass(const Line& line) { return std::isupper((unsigned char)line.kind[0]); }

bool TakesLines(const Line& line) {
  return line.kind == "children" || std::ranges::any_of(line.children, TakesLines);
}

bool IsReference(const std::string& value) {
  return value.starts_with('#') && !Look::Get().FindColour(value);
}

}  // namespace

Blueprint BlueprintMaker::Make(std::string_view address) {
  blueprint = {.address = std::string(address)};
  scopes = 0;
  auto* file = sources.findFile(address);
  if (!file) {
    blueprint.problems.push_back(fmt::format("{}: there is no such template", address));
    return std::move(blueprint);
  }
  Line use{.kind = std::string(address)};
  AddPart(use, {*file, 0, {}, nullptr}, -1, {});
  if (blueprint.nodes.size() >= kMostElements)
    blueprint.problems.push_back(fmt::format("{}: more than {} elements", address, kMostElements));
  CheckReferences();
  CheckIds();
  AddCaptions();
  return std::move(blueprint);
}

void BlueprintMaker::Add(const Line& line, const Scope& scope, int parent, const Extras& extras,
                         int partScope) {
  if (!sources.withSamples && Contains(line.words, "sample")) return;
  int times = ReadTimes(line, scope);
  for (int i = 0; i < times && blueprint.nodes.size() < kMostElements; ++i) {
    AddOnce(line, scope, parent, extras, partScope);
  }
}

int BlueprintMaker::ReadTimes(const Line& line, const Scope& scope) {
  auto* times = line.Find("times");
  if (!times) return 1;
  auto text = Fill(*times, line, scope);
  auto number = ParseNumber(text);
  if (number && *number >= 0 && *number <= kMostTimes) return int(*number);
  Complain(line, scope, fmt::format("times takes 0 to {}, not '{}'", kMostTimes, text));
  return 1;
}

void BlueprintMaker::AddOnce(const Line& line, const Scope& scope, int parent, const Extras& extras,
                             int partScope) {
  if (line.kind == "children") {
    AddGivenLines(scope, parent);
  } else if (line.kind == "on" || line.kind == "play") {
    AddMotion(line, scope, parent);
  } else if (IsClass(line)) {
    AddClass(line, scope, parent, partScope);
  } else if (IsElementKind(line.kind)) {
    AddElement(line, scope, parent, extras);
  } else {
    AddPart(line, scope, parent, extras);
  }
}

void BlueprintMaker::AddGivenLines(const Scope& scope, int parent) {
  if (!scope.use) return;
  for (auto& line : scope.use->line.children) Add(line, scope.use->scope, parent, {}, scope.number);
}

void BlueprintMaker::AddElement(const Line& line, const Scope& scope, int parent, const Extras& extras) {
  int index = int(blueprint.nodes.size());
  auto& node = blueprint.nodes.emplace_back();
  node.parent = parent;

  TemplateLine given(line.kind, PlaceOf(scope.file, line.row), sources.findSprite, blueprint.problems);
  if (line.text) given.text = Fill(*line.text, line, scope);
  for (auto& word : line.words) {
    if (word != "sample") given.words.push_back(Fill(word, line, scope));
  }
  if (extras.isHidden) given.words.emplace_back("hidden");
  given.values = extras.values;
  for (auto& value : line.values) {
    bool isOverruled = Blueprint::Find(extras.values, value.name);
    if (!isOverruled && value.name != "times") given.values.push_back(Fill(value, line, scope));
  }
  for (auto& id : line.ids) node.ids.push_back({scope.number, id, given.place});
  node.ids.insert(node.ids.end(), extras.ids.begin(), extras.ids.end());
  node.name = node.ids.empty() ? line.kind : node.ids.back().name;

  size_t known = blueprint.problems.size();
  ReadElement(given, node, parent < 0 ? nullptr : &blueprint.nodes[size_t(parent)]);
  if (scope.use && scope.use->depth > 1) {
    for (size_t i = known; i < blueprint.problems.size(); ++i) {
      auto place = PlaceOf(scope.use->scope.file, scope.use->line.row);
      blueprint.problems[i] += fmt::format(" (used at {})", place);
    }
  }
  for (auto& child : line.children) Add(child, scope, index, {});
  blueprint.nodes[size_t(index)].end = int(blueprint.nodes.size());
}

void BlueprintMaker::AddMotion(Line line, const Scope& scope, int index) {
  auto& node = blueprint.nodes[size_t(index)];
  if (!node.motions) node.motions = std::make_shared<AnimatorPlan>();
  for (auto& value : line.values) value.value = Fill(value.value, line, scope);
  LinesFile complaints{.name = scope.file.name, .lines = {}, .problems = {}};
  node.motions->Add(line, sources.motions, complaints);
  auto& problems = complaints.problems;
  blueprint.problems.insert(blueprint.problems.end(), problems.begin(), problems.end());
  for (auto name : {"start", "end"}) {
    if (auto* call = line.Find(name)) node.calls.push_back({*call, PlaceOf(scope.file, line.row)});
  }
}

void BlueprintMaker::AddClass(const Line& line, const Scope& scope, int index, int partScope) {
  if (!line.children.empty())
    Complain(line.children[0], scope, "a class takes no indented lines; write them beside it");
  if (!line.ids.empty())
    Complain(line, scope, fmt::format("#{} belongs on the element's own line", line.ids[0]));
  Blueprint::Class use{.name = line.kind,
                       .place = PlaceOf(scope.file, line.row),
                       .type = ComponentType::Find(line.kind),
                       .values = {},
                       .scope = scope.number,
                       .partScope = partScope};
  for (auto& value : line.values) use.values.push_back(Fill(value, line, scope));
  blueprint.nodes[size_t(index)].classes.push_back(std::move(use));
}

void BlueprintMaker::AddPart(const Line& line, const Scope& scope, int parent, const Extras& extras) {
  int depth = scope.use ? scope.use->depth + 1 : 1;
  auto* part = sources.findFile(line.kind);
  if (!part) {
    return Complain(line, scope,
                    fmt::format("no kind '{}'{}", line.kind, DidYouMean(line.kind, ElementKinds())));
  }
  if (depth > kDeepest) return Complain(line, scope, line.kind + " contains itself");
  for (auto& problem : part->problems) blueprint.problems.push_back(problem);
  bool hasParameters = !part->lines.empty() && part->lines[0].kind == "params";
  if (part->lines.size() <= size_t(hasParameters))
    return Complain(line, scope, part->name + " has no element");
  auto& root = part->lines[hasParameters];
  if (part->lines.size() > size_t(hasParameters) + 1) {
    Complain(part->lines[size_t(hasParameters) + 1], {*part, 0, {}, nullptr},
             "a file has one element at the left margin; indent this");
  }
  if (!line.children.empty() && !TakesLines(root))
    Complain(line.children[0], scope, "the part " + line.kind + " has no place for indented lines");

  Extras more = extras;
  Parameters parameters = ReadParameters(line, scope, *part, more);
  for (auto& id : line.ids) more.ids.push_back({scope.number, id, PlaceOf(scope.file, line.row)});
  // A part that is built on another one has its ids too.
  bool isRootOfPart = scope.number > 1 && &line == &scope.file.lines.back();
  int number = isRootOfPart ? scope.number : ++scopes;
  Use use{line, scope, depth};
  Add(root, {*part, number, parameters, &use}, parent, more);
}

// Words fill the parameters in their order. What is no parameter goes to the part's outermost element.
BlueprintMaker::Parameters BlueprintMaker::ReadParameters(const Line& line, const Scope& scope,
                                                          const LinesFile& part, Extras& extras) {
  Parameters parameters{{"text", line.text ? Fill(*line.text, line, scope) : ""}};
  std::vector<std::string> order;
  if (part.lines[0].kind == "params") {
    order = part.lines[0].words;
    for (auto& [name, value, row] : part.lines[0].values) {
      order.push_back(name);
      parameters[name] = value;
    }
  }
  size_t next = 0;
  for (auto& word : line.words) {
    if (word == "hidden") {
      extras.isHidden = true;
    } else if (word == "sample") {
      continue;
    } else if (next < order.size()) {
      parameters[order[next++]] = Fill(word, line, scope);
    } else {
      Complain(line, scope, fmt::format("'{}': {} takes {} words", word, line.kind, order.size()));
    }
  }
  for (auto& value : line.values) {
    if (value.name == "times") continue;
    auto filled = Fill(value, line, scope);
    if (Contains(order, value.name)) {
      parameters[value.name] = filled.value;
    } else if (!Blueprint::Find(extras.values, value.name)) {
      extras.values.push_back(filled);
    }
  }
  for (auto& name : order) {
    if (!parameters.contains(name)) Complain(line, scope, fmt::format("{} needs {}=", line.kind, name));
  }
  return parameters;
}

// Puts in the parameters: "$icon".
std::string BlueprintMaker::Fill(std::string text, const Line& line, const Scope& scope) {
  for (size_t dollar = 0; (dollar = text.find('$', dollar)) != text.npos;) {
    size_t end = dollar + 1;
    while (end < text.size() && std::isalnum((unsigned char)text[end])) ++end;
    bool isParameter = end > dollar + 1 && std::isalpha((unsigned char)text[dollar + 1]);
    if (!isParameter) {  // a price
      ++dollar;
      continue;
    }
    std::string name = text.substr(dollar + 1, end - dollar - 1);
    auto found = scope.parameters.find(name);
    if (found == scope.parameters.end()) Complain(line, scope, "no parameter '" + name + "'");
    std::string value = found == scope.parameters.end() ? "" : found->second;
    text.replace(dollar, end - dollar, value);
    dollar += value.size();
  }
  return text;
}

Blueprint::Value BlueprintMaker::Fill(const Line::Value& value, const Line& line, const Scope& scope) {
  return {value.name, Fill(value.value, line, scope), PlaceOf(scope.file, value.row)};
}

std::string BlueprintMaker::PlaceOf(const LinesFile& file, int row) {
  return fmt::format("{}:{}", file.name, row);
}

void BlueprintMaker::Complain(const Line& line, const Scope& scope, const std::string& problem) {
  blueprint.problems.push_back(fmt::format("{}: {}", PlaceOf(scope.file, line.row), problem));
}

void BlueprintMaker::CheckReferences() {
  for (int index = 0; index < int(blueprint.nodes.size()); ++index) {
    for (auto& use : blueprint.nodes[size_t(index)].classes) {
      for (auto& value : use.values) {
        if (!IsReference(value.value) || !blueprint.Find(index, use, value.value).empty()) continue;
        std::vector<std::string> ids;
        for (auto& node : blueprint.nodes) {
          for (auto& id : node.ids) {
            if (id.scope == use.scope) ids.push_back("#" + id.name);
          }
        }
        blueprint.problems.push_back(fmt::format("{}: {}.{}: no element {} on or below the class's element{}",
                                                 value.place, use.name, value.name, value.value,
                                                 DidYouMean(value.value, ids)));
      }
    }
  }
}

void BlueprintMaker::AddCaptions() {
  for (auto& node : blueprint.nodes) {
    if (node.caption.empty()) continue;
    auto place = node.ids.empty() ? blueprint.address : node.ids[0].place;
    node.classes.push_back({.name = kCaptionClass,
                            .place = place,
                            .type = ComponentType::Find(kCaptionClass),
                            .values = {{"id", node.caption, place}},
                            .scope = 0,
                            .partScope = 0});
  }
}

// Fields take the id of their own name, so an id needs a class on its element or above.
void BlueprintMaker::CheckIds() {
  for (auto& node : blueprint.nodes) {
    for (auto& id : node.ids) {
      if (id.scope != 1) continue;
      auto* above = &node;
      while (above->classes.empty() && above->parent >= 0) above = &blueprint.nodes[size_t(above->parent)];
      if (above->classes.empty()) {
        blueprint.problems.push_back(
            fmt::format("{}: nothing uses #{}: no class stands on its element or above", id.place, id.name));
      }
    }
  }
}
