#include "engine/ui/Templates.h"

#include <fmt/format.h>

#include "engine/animation/Animator.h"
#include "engine/base/Lines.h"
#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "engine/content/Document.h"
#include "engine/objects/Scene.h"
#include "engine/ui/BlueprintMaker.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/SafeArea.h"
#include "engine/ui/TemplateBinder.h"

namespace {

struct TemplateFile {
  LinesFile lines;

  static std::shared_ptr<const TemplateFile> Read(const ContentFile& file) {
    return std::make_shared<TemplateFile>(LinesFile::Parse(fmt::format("content/{}", file.name), file.bytes));
  }
};

}  // namespace

Templates::Templates() {
  if (auto tokens = Content::Get().Load<Document>("look/tokens.json"))
    motions = ReadNamedMotions(tokens->text);
}

Templates::~Templates() = default;

Templates& Templates::Get() { return Run::Get<Templates>(); }

void Templates::Add(std::string name, std::string_view text) {
  files[name] = std::make_shared<LinesFile>(LinesFile::Parse(name, text));
}

// Parts are found by their name, windows by their address.
const LinesFile* Templates::FindFile(std::string_view name) {
  auto known = files.find(name);
  if (known != files.end()) return known->second.get();
  auto& content = Content::Get();
  auto part = fmt::format("templates/parts/{}.ui", name);
  std::string address = content.Has(part) ? part : std::string(name);
  auto file = content.Has(address) ? content.Load<TemplateFile>(address) : nullptr;
  auto lines = file ? std::shared_ptr<const LinesFile>(file, &file->lines) : nullptr;
  return (files[std::string(name)] = lines).get();
}

std::shared_ptr<Blueprint> Templates::Find(std::string_view address) {
  auto& known = blueprints[std::string(address)];
  auto blueprint = known.lock();
  if (!blueprint) {
    auto findSprite = [](std::string_view name) {
      auto& content = Content::Get();
      return content.Has(name) ? content.Load<Sprite>(name) : nullptr;
    };
    known = blueprint = std::make_shared<Blueprint>(ReadBlueprint(address, findSprite));
    LogProblems(*blueprint);
  }
  std::erase(recent, blueprint);
  recent.push_back(blueprint);
  if (recent.size() > kMostRecent) recent.erase(recent.begin());
  return blueprint;
}

void Templates::LogProblems(const Blueprint& blueprint) {
  for (auto& problem : blueprint.problems) {
    if (logged.insert(problem).second) Log::Error("{}", problem);
  }
}

Blueprint Templates::ReadBlueprint(std::string_view address, const SpriteSource& findSprite) {
  auto findFile = [this](std::string_view name) { return FindFile(name); };
  return BlueprintMaker({findFile, findSprite, motions, showsSamples}).Make(address);
}

Task<> Templates::Prepare(std::string address) {
  if (auto known = blueprints.find(address); known != blueprints.end() && !known->second.expired()) co_return;
  auto& content = Content::Get();
  std::set<std::string, std::less<>> names;
  auto unread = std::make_shared<const Sprite>();
  (void)ReadBlueprint(address, [&](std::string_view name) {
    if (content.Has(name)) names.emplace(name);
    return unread;
  });
  std::vector<Task<SpriteRef>> reading;
  for (auto& name : names) reading.push_back(content.LoadAsync<Sprite>(name));
  for (auto& sprite : reading) co_await sprite;
  (void)Find(address);  // keeps them
}

Element* Templates::Create(std::string_view address, SceneObject& parent) {
  auto blueprint = Find(address);
  return blueprint->nodes.empty() ? nullptr : &Make(blueprint, 0, parent);
}

Element* Templates::Copy(Element& original, SceneObject& parent) {
  auto& [blueprint, node] = original.origin;
  if (!blueprint) {
    Log::Error("'{}' comes from no template and can't be copied", original.name);
    return nullptr;
  }
  return &Make(blueprint, node, parent);
}

Element& Templates::Make(const std::shared_ptr<Blueprint>& blueprint, int from, SceneObject& parent) {
  Instantiation building;
  auto made = MakeElements(blueprint, from, parent);
  AddClasses(*blueprint, from, made);
  return *made[0];
}

std::vector<Element*> Templates::MakeElements(const std::shared_ptr<Blueprint>& blueprint, int from,
                                              SceneObject& parent) {
  int end = blueprint->nodes[size_t(from)].end;
  std::vector<Element*> made;
  made.reserve(size_t(end - from));
  for (int i = from; i < end; ++i) {
    auto& node = blueprint->nodes[size_t(i)];
    auto& owner = i == from ? parent : *made[size_t(node.parent - from)];
    auto& element = owner.AddChild<Element>(node.name);
    made.push_back(&element);
    element.origin = {blueprint, i};
    element.ChangeLayout() = node.layout;
    element.alpha = node.alpha;
    if (node.turn != 0) element.SetTurn(Quaternion::About({0, 0, 1}, node.turn));
    element.isBehind = node.isBehind;
    element.catchesTouches = node.catchesTouches;
    element.cutsTopAndBottom = node.cutsTopAndBottom;
    if (!node.isActive) element.SetActive(false);
    for (auto& step : node.steps) step(element);
    if (node.motions) element.Add<Animator>().Use(node.motions);
  }
  return made;
}

void Templates::AddClasses(Blueprint& blueprint, int from, const std::vector<Element*>& made) {
  struct Added {
    int node;
    const Blueprint::Class& use;
    Component& component;
  };
  std::vector<Added> all;  // they stand before the first is bound, because they refer to each other
  for (int i = from; i < from + int(made.size()); ++i) {
    for (auto& use : blueprint.nodes[size_t(i)].classes) {
      auto component = use.type ? use.type->create() : nullptr;
      bool isSeen = dynamic_cast<Graphic*>(component.get()) || dynamic_cast<SafeArea*>(component.get());
      bool isWanted = component && (!showsSamples || isSeen);
      if (isWanted) all.push_back({i, use, made[size_t(i - from)]->Attach(std::move(component), *use.type)});
    }
  }
  TemplateBinder binder(blueprint, made, from);
  for (auto& [node, use, component] : all) binder.Bind(node, use, component);

  if (blueprint.isTried || from > 0 || showsSamples) return;
  blueprint.isTried = true;
  blueprint.problems.insert(blueprint.problems.end(), binder.problems.begin(), binder.problems.end());
  CheckCalls(blueprint, made);
  LogProblems(blueprint);
}

void Templates::LogMissing(std::string_view address, std::string_view name) {
  Log::Error("{} has no {}: {}", address, name,
             ComponentType::Find(name) ? "no line of the template names it"
                                       : "the class's source file lacks its line COMPONENT(…)");
}

// An operation can only be missed where all classes that could have it are there.
void Templates::CheckCalls(Blueprint& blueprint, const std::vector<Element*>& made) {
  std::vector<bool> isComplete;
  for (size_t i = 0; i < made.size(); ++i) {
    auto& node = blueprint.nodes[i];
    isComplete.push_back(node.parent < 0 || isComplete[size_t(node.parent)]);
    for (auto& use : node.classes) {
      if (use.type) continue;
      missingClasses.insert(use.name);
      isComplete[i] = false;
    }
    for (auto& call : node.calls) {
      if (isComplete[i] && !FindOperation(*made[i], call.operation))
        blueprint.problems.push_back(fmt::format("{}: no operation '{}'", call.place, call.operation));
    }
  }
}

std::vector<std::string> Templates::Check(std::string_view address) {
  auto blueprint = Find(address);
  if (!blueprint->isTried && !blueprint->nodes.empty()) {
    Instantiation trial;
    auto& parent = Scene::Get().Root().AddChild("trial");
    AddClasses(*blueprint, 0, MakeElements(blueprint, 0, parent));
    trial.Abandon();
    parent.Destroy();
  }
  return blueprint->problems;
}
