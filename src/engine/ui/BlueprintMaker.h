// Puts a template together from its file and those of its parts.
#pragma once
#include <functional>
#include <map>
#include <set>

#include "engine/animation/Clip.h"
#include "engine/base/Lines.h"
#include "engine/ui/Blueprint.h"
#include "engine/ui/TemplateLine.h"

class BlueprintMaker {
 public:
  struct Sources {
    std::function<const LinesFile*(std::string_view name)> findFile;
    TemplateLine::SpriteSource findSprite;
    const Clips& motions;
    bool withSamples;
  };
  explicit BlueprintMaker(Sources sources) : sources(std::move(sources)) {}

  Blueprint Make(std::string_view address);

 private:
  using Parameters = std::map<std::string, std::string, std::less<>>;
  struct Use;
  // What a line can refer to.
  struct Scope {
    const LinesFile& file;
    int number;  // of its ids
    const Parameters& parameters;
    const Use* use;  // null in the template's own file
  };
  // A part at work: the line that asked for it gives the part what stands below `children`.
  struct Use {
    const Line& line;
    const Scope& scope;
    int depth;
  };
  // What the line that uses a part says about the part's outermost element.
  struct Extras {
    Blueprint::Values values;
    std::vector<Blueprint::Id> ids;
    bool isHidden = false;
  };

  void Add(const Line& line, const Scope& scope, int parent, const Extras& extras, int partScope = 0);
  int ReadTimes(const Line& line, const Scope& scope);
  void AddOnce(const Line& line, const Scope& scope, int parent, const Extras& extras, int partScope);
  void AddElement(const Line& line, const Scope& scope, int parent, const Extras& extras);
  void AddClass(const Line& line, const Scope& scope, int node, int partScope);
  void AddMotion(Line line, const Scope& scope, int node);
  void AddPart(const Line& line, const Scope& scope, int parent, const Extras& extras);
  void AddGivenLines(const Scope& scope, int parent);
  Parameters ReadParameters(const Line& line, const Scope& scope, const LinesFile& part, Extras& extras);

  std::string Fill(std::string text, const Line& line, const Scope& scope);
  Blueprint::Value Fill(const Line::Value& value, const Line& line, const Scope& scope);
  static std::string PlaceOf(const LinesFile& file, int row);
  void Complain(const Line& line, const Scope& scope, const std::string& problem);
  void CheckReferences();
  void CheckIds();
  void AddCaptions();

  Sources sources;
  Blueprint blueprint;
  int scopes = 0;
};
