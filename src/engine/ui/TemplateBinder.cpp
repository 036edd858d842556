#include "engine/ui/TemplateBinder.h"

#include <charconv>

#include <cxxabi.h>
#include <fmt/format.h>

#include "engine/animation/Animator.h"
#include "engine/base/Lines.h"
#include "engine/base/Lists.h"
#include "engine/base/Text.h"
#include "engine/ui/Button.h"
#include "engine/ui/Look.h"

// Some components stand on every element that a field asks for them.
static bool AddOnDemand(const std::type_info& type, SceneObject& object) {
  if (type == typeid(Animator)) {
    object.Add<Animator>();
  } else if (type == typeid(Button)) {
    object.Add<Button>();
  } else {
    return false;
  }
  return true;
}

static std::string NameOf(const std::type_info& type) {
  char* name = abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr);
  std::string text = name ? name : type.name();
  std::free(name);
  return text;
}

void TemplateBinder::Bind(int onNode, const Blueprint::Class& bound, Component& component) {
  node = onNode;
  use = &bound;
  known.clear();
  use->type->fields(component, *this);
  if (!blueprint.isTried) ComplainAboutUnknown();
}

void TemplateBinder::ComplainAboutUnknown() {
  for (auto& value : use->values) {
    if (Contains(known, value.name)) continue;
    given = &value;
    field = value.name.c_str();
    Complain("there is no such field" + DidYouMean(value.name, known));
  }
}

void TemplateBinder::Complain(std::string_view problem) {
  problems.push_back(
      fmt::format("{}: {}.{}: {}", given ? given->place : use->place, use->name, field, problem));
}

bool TemplateBinder::EnterField(const char* name, const FieldOptions&) {
  if (depth > 0) return false;  // templates know no fields of fields
  ++depth;
  field = name;
  given = Blueprint::Find(use->values, name);
  if (given) word = given->value;
  if (!blueprint.isTried) known.emplace_back(name);
  return true;
}

void TemplateBinder::Value(bool& value) {
  if (!given) return;
  value = word == "yes" || word == "true";
  if (!value && word != "no" && word != "false") Complain("takes yes or no, not '" + word + "'");
}

template <class T>
void TemplateBinder::ReadNumber(T& value) {
  if (!given) return;
  auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), value);
  if (error != std::errc() || end != word.data() + word.size())
    Complain("takes a number, not '" + word + "'");
}
void TemplateBinder::Value(int64_t& value) { ReadNumber(value); }
void TemplateBinder::Value(uint64_t& value) { ReadNumber(value); }
void TemplateBinder::Value(float& value) { ReadNumber(value); }
void TemplateBinder::Value(double& value) { ReadNumber(value); }
void TemplateBinder::Value(std::string& value) {
  if (given) value = word == "none" ? "" : word;
}

void TemplateBinder::Enumerator(int64_t& value, const char* names) {
  if (!given) return;
  if (auto found = FindEnumerator(names, word)) {
    value = *found;
  } else if (!word.empty() && std::isdigit((unsigned char)word[0])) {
    ReadNumber(value);
  } else if (word != "none") {
    std::vector<std::string> all;
    for (auto name : SplitEnumerators(names)) all.emplace_back(name);
    Complain("knows no '" + word + "'" + DidYouMean(word, all));
  }
}

bool TemplateBinder::Value(Colour& value) {
  if (!given || word == "none") return true;
  if (auto colour = Look::Get().FindColour(word)) {
    value = *colour;
  } else {
    Complain("no colour '" + word + "'" + DidYouMean(word, Look::Get().ColourWords()));
  }
  return true;
}

size_t TemplateBinder::BeginList(size_t) {
  if (!given) return kUnchanged;
  items = given->value == "none" ? std::vector<std::string>() : Split(given->value, ',');
  return items.size();
}

void TemplateBinder::Reference(const ReferenceField& reference) {
  if (given && given->value == "none") return;
  std::string name = given ? given->value : field;
  auto& found = use->found.try_emplace(name).first->second;
  if (found.empty()) found = blueprint.Find(node, *use, name);
  if (found.empty() && !given) Complain("no element #" + name);
  if (found.empty() && given && name[0] != '#') Complain("takes an #id, or none");
  if (found.size() > 1 && !reference.isList) {
    Complain(fmt::format("takes one element, {} have the id {}", found.size(), name));
  }
  for (int index : found) {
    auto& element = *made[size_t(index - first)];
    bool isTaken = reference.take(reference.field, element) ||
                   (AddOnDemand(*reference.type, element) && reference.take(reference.field, element));
    if (!isTaken) Complain(fmt::format("takes a {}", NameOf(*reference.type)));
    if (!reference.isList) break;
  }
}
