// Plays the states of its plan on its object: triggers, flags and numbers from the game's code decide which.
//
// What is set here reaches all active animators below that know the name, so a window's `Open` moves all its
// parts. It takes effect before the frame is drawn. A state's moments call the operations that they name,
// each once and in order, however long a frame is.
#pragma once
#include "engine/animation/Animatable.h"
#include "engine/animation/AnimatorPlan.h"
#include "engine/objects/SceneObject.h"

class Animator : public Component {
 public:
  static Animator& Of(SceneObject& object);  // its animator, made on first use

  void Use(std::shared_ptr<const AnimatorPlan> plan);
  void FindPropertiesAnew();  // before the object gets others

  void SetTrigger(std::string_view name);  // starts the state of that name
  void SetBool(std::string_view name, bool value);
  void SetInt(std::string_view name, int value) { SetFloat(name, float(value)); }
  void SetFloat(std::string_view name, float value);

  // Of this animator alone.
  void Play(std::string_view state);   // from its beginning
  void Queue(std::string_view state);  // when what plays now has ended; a loop ends with its current round

  // What plays in a layer: nothing has an empty name.
  std::string_view StateName(size_t layer = 0) const;
  std::string_view ClipName(size_t layer = 0) const;
  float Progress(size_t layer = 0) const;  // from 0 to 1

  Event<std::string_view> stateEntered, stateEnded, stateLeft;  // a loop ends with each round

  void Show();  // sets the properties, if time has passed since it last did

  float speed = 1;
  bool isInRealTime = false;  // goes on while the game is paused

  void OnEnable() override;
  void OnDisable() override;  // forgets its states, and what it moved returns to rest

 private:
  friend struct Animators;

  struct Playing {
    const AnimatorState* state = nullptr;
    const AnimatorState* flagged = nullptr;    // a flag of its name is on
    const AnimatorState* automatic = nullptr;  // that one, or the first whose conditions hold
    float time = 0, age = 0;                   // in its clip, and since it began
    size_t nextMoment = 0;
    bool hasEnded = false;
    uint32_t number = 0;  // of all states entered
    std::vector<const AnimatorState*> queue;
  };
  struct Moved {
    Animatable::Property property;
    float shown = 0;
    uint32_t mover = 0;              // the number of the state that moves it; 0 is rest
    float offset = 0, blending = 0;  // from where it was when the mover changed
  };
  struct Started {
    size_t layer;
    const AnimatorState* state;
    bool waitsForEnd;
    double at;
  };

  double Now() const;
  template <class F>
  void ForAllBelow(F action);
  float* FindParameter(std::string_view name);  // null if the plan doesn't know it
  void Start(std::string_view state, bool waitsForEnd);
  void FindProperties();
  void Advance(float seconds);
  void GoOn(size_t layer, float seconds);
  bool MayPlay(const AnimatorState& state) const;
  void ChooseAutomatic(size_t layer);
  void EndRound(size_t layer);
  void Enter(size_t layer, const AnimatorState* state);
  void EnterStarted();
  float StartOf(const Clip& clip) const;
  bool HasEnded() const;
  void Forget();
  bool ShowProperty(size_t index, float seconds);
  void TellMoved();

  std::shared_ptr<const AnimatorPlan> plan;
  std::array<Playing, AnimatorPlan::kMostLayers> playing;
  std::vector<float> parameters;
  std::vector<Started> started;      // since the last step
  std::vector<Moved> moved;          // the plan's properties
  std::vector<Animatable*> targets;  // the object, its components, and what can move any object
  std::unique_ptr<Animatable> plainObject;
  uint32_t lastNumber = 0;
  float unshown = 0;  // seconds since the last Show
  float share = 0;    // from 0 to 1, different for each animator
  bool hasNews = false, isStill = false, knowsProperties = false, waitsForLook = false, isShown = true;
};
