// What an animator can do: the states that it can be in. Many animators share one plan.
//
//   on Open windowOpen end=OnShowAnimationEnd then=Wait   the trigger Open starts it; Wait follows
//   on Wait time=1600 turn=-5,5,-5 loop=yes               with its own keys
//   play walk when=Speed>.1 pace=Speed/4.2                plays while its conditions hold
//   play idle                                             and otherwise this
//
// content/animations/README.md tells the whole format.
#pragma once
#include <memory>

#include "engine/animation/Clip.h"
#include "engine/base/Lines.h"

struct AnimatorState {
  struct Condition {
    size_t parameter;
    char comparison;  // '<', '=' or '>'
    float value;
  };

  std::string name;  // of the trigger, or of the clip
  Clip clip;
  std::vector<Condition> conditions;  // all must hold for it to start
  bool isAutomatic = false;           // starts without a trigger, and plays while they hold
  std::string then;                   // the trigger given at its end
  int pace = -1;                      // the parameter that it moves in time with
  float usualPace = 1;
  std::vector<int> tracks;  // of the plan's properties, -1 where it has none
};

struct ContentFile;

class AnimatorPlan {
 public:
  using Layer = std::vector<AnimatorState>;
  static constexpr size_t kMostLayers = 4;

  std::vector<Layer> layers{1};  // later ones hide what earlier ones do with the same property
  std::vector<std::string> parameters, properties;
  float blendSeconds = 0;  // between two states

  // A part that turns to the viewer, at most so many degrees up and to a side.
  struct Look {
    std::string part;
    float up = 0, side = 0;
  };
  std::vector<Look> looks;
  std::vector<std::string> hidden;  // parts that show only while a clip gives them a scale

  const AnimatorState* FindState(std::string_view name) const;

  // Adds what an `on` or `play` line says to the last layer. Complaints go to the file's problems.
  void Add(const Line& line, const Clips& clips, LinesFile& file);

  // A file of clips, layers and their states. Its problems are logged, and the rest of it works.
  // Without layers each clip is a state of its own.
  static std::shared_ptr<const AnimatorPlan> Parse(const std::string& fileName, std::string_view text);
  static std::shared_ptr<const AnimatorPlan> Make(LinesFile file);
  static std::shared_ptr<const AnimatorPlan> Read(const ContentFile& file);

 private:
  void AddClip(const Line& line, Clips& clips, LinesFile& file);
  void AddLook(const Line& line, LinesFile& file);
  void AddState(AnimatorState state);
};
