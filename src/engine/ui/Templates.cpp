#include "engine/ui/Templates.h"

#include <fmt/format.h>

#include "engine/animation/Animator.h"
#include "engine/base/Lines.h"
#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "engine/content/Document.h"
#include "engine/objects/Scene.h"
#include "engine/ui/BlueprintMaker.h"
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
  if (auto tokens = Run::Get<Content>().Load<Document>("look/tokens.json"))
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
  auto& content = Run::Get<Content>();
  auto part = fmt::format("templates/parts/{}.ui", name);
  std::string address = content.Has(part) ? part : std::string(name);
  auto file = content.Has(address) ? content.Load<TemplateFile>(address) : nullptr;
  auto lines = file ? std::shared_ptr<const LinesFile>(file, &file->lines) : nullptr;
  return (files[std::string(name)] = lines).get();
}

std::shared_ptr<Blueprint> Templates::Find(std::string_view address) {
  auto known = blueprints.find(address);
  if (known != blueprints.end()) return known->second;
  BlueprintMaker maker([this](std::string_view name) { return FindFile(name); }, motions, showsSamples);
  auto blueprint = std::make_shared<Blueprint>(maker.Make(address));
  for (auto& problem : blueprint->problems) Log::Error("{}", problem);
  return blueprints[std::string(address)] = blueprint;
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

  TemplateBinder binder(*blueprint, made, from);
  for (int i = from; i < end; ++i) {
    for (auto& use : blueprint->nodes[size_t(i)].classes) {
      if (!use.type) continue;
      auto& component = made[size_t(i - from)]->Attach(use.type->create(), *use.type);
      binder.Bind(i, use, component);
    }
  }
  if (!blueprint->isTried && from == 0) Try(*blueprint, made, binder.problems);
  return *made[0];
}

// What only shows when the classes are there: their fields and operations.
void Templates::Try(Blueprint& blueprint, const std::vector<Element*>& made,
                    std::vector<std::string> problems) {
  blueprint.isTried = true;
  for (size_t i = 0; i < blueprint.nodes.size(); ++i) {
    auto& node = blueprint.nodes[i];
    for (auto& use : node.classes) {
      if (!use.type) missingClasses.insert(use.name);
    }
    for (auto& call : node.calls) {
      bool isComplete = true;  // all classes that could have it are there
      for (auto* above = &node;; above = &blueprint.nodes[size_t(above->parent)]) {
        for (auto& use : above->classes) isComplete &= use.type != nullptr;
        if (above->parent < 0) break;
      }
      if (isComplete && !FindOperation(*made[i], call.operation)) {
        problems.push_back(fmt::format("{}: no operation '{}'", call.place, call.operation));
      }
    }
  }
  for (auto& problem : problems) {
    Log::Error("{}", problem);
    blueprint.problems.push_back(problem);
  }
}

std::vector<std::string> Templates::Check(std::string_view address) {
  auto& parent = Scene::Get().Root().AddChild("check");
  Create(address, parent);
  parent.Destroy();
  return Find(address)->problems;
}
