// Makes elements from the templates in content/templates. README.md there tells how they are written.
//
//   auto* window = Templates::Get().Create<BoostWindow>("BoostWindow", layer);
//
// When it returns, all elements stand, the fields of their classes are set, and the classes have had their
// creation step. Sizes are known after the frame's layout step, or at once with Rebuild().
#pragma once
#include <map>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/Clip.h"
#include "engine/content/Sprite.h"
#include "engine/tasks/Task.h"
#include "engine/ui/Element.h"

struct Blueprint;
struct LinesFile;

class Templates {
 public:
  Templates();
  ~Templates();
  static Templates& Get();

  // Null if there is none, and all that is wrong with the template is logged.
  Element* Create(std::string_view address, SceneObject& parent);
  // Reads its pictures on other threads, so that Create takes no time worth mentioning.
  Task<> Prepare(std::string address);
  // One more of an element that came from a template, just as it is written there.
  Element* Copy(Element& original, SceneObject& parent);

  template <class T>
  T* Create(std::string_view address, SceneObject& parent) {
    auto* element = Create(address, parent);
    auto* found = element ? element->FindBelow<T>() : nullptr;
    if (element && !found) LogMissing(address, TypeName<T>());
    return found;
  }
  template <class T>
  T* Copy(T& original, SceneObject& parent) {
    return Copy(ElementOf(original), parent)->template FindBelow<T>();
  }

  void Add(std::string name, std::string_view text);  // a template that stands in the code, for tests
  bool showsSamples = false;                          // the lines marked `sample`, for pictures

  // Makes it once, and tells all that is wrong: "content/templates/…/ShopWindow.ui:16: no attribute 'widht'".
  std::vector<std::string> Check(std::string_view address);
  // Named in templates, but not (yet) made known by a COMPONENT in the code.
  const std::set<std::string>& MissingClasses() const { return missingClasses; }

 private:
  const LinesFile* FindFile(std::string_view name);
  std::shared_ptr<Blueprint> Find(std::string_view address);
  using SpriteSource = std::function<SpriteRef(std::string_view name)>;
  Blueprint ReadBlueprint(std::string_view address, const SpriteSource& findSprite);
  Element& Make(const std::shared_ptr<Blueprint>& blueprint, int from, SceneObject& parent);
  std::vector<Element*> MakeElements(const std::shared_ptr<Blueprint>& blueprint, int from,
                                     SceneObject& parent);
  void AddClasses(Blueprint& blueprint, int from, const std::vector<Element*>& made);
  void CheckCalls(Blueprint& blueprint, const std::vector<Element*>& made);
  void LogProblems(const Blueprint& blueprint);  // each once
  static void LogMissing(std::string_view address, std::string_view name);

  Clips motions;
  std::map<std::string, std::shared_ptr<const LinesFile>, std::less<>> files;
  // A blueprint holds the template's pictures, so it goes with the last of its elements; only those used
  // lately stay, for the next window or bubble of their kind.
  static constexpr size_t kMostRecent = 8;
  std::map<std::string, std::weak_ptr<Blueprint>, std::less<>> blueprints;
  std::vector<std::shared_ptr<Blueprint>> recent;
  std::set<std::string> logged;
  std::set<std::string> missingClasses;
};
