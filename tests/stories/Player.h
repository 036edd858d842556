// Plays the whole game without a window: the clock goes as fast as the test likes, things are tapped by their
// names, and the process can end at any moment and start again.
//
//   Player player;
//   player.Wait(20);
//   player.Tap("dock.button");
//   CHECK(player.Reads("count") == "50");
//   player.KillAndRestart();
//
// Things in the level are tapped at their place in the world: Tap in engine/ui/Tap.h.
//
// With the environment variable PICTURES, Look saves there what the player sees.
#pragma once
#include <memory>
#include <optional>
#include <string>

#include "TestBackend.h"
#include "TestHome.h"
#include "engine/ui/Element.h"
#include "main/Game.h"
#include "stories/OverlayWatch.h"

class GameScreen;
class GraphicsDevice;

class Player {
 public:
  static constexpr double kNewYear = 1767225600;  // of 2026
  enum class Knows { Everything, Nothing };       // of what the tutorial teaches

  explicit Player(double deviceUtc = kNewYear, Knows knows = Knows::Everything);
  ~Player();

  void Wait(double seconds, double frame = 1 / 30.);

  // A shown element by its `#id` in the template, or by "dock.button" inside another; there can be several.
  Element* Find(std::string_view name, size_t number = 0);
  bool Sees(std::string_view name) { return Find(name) != nullptr; }
  bool WaitToSee(std::string_view name);               // until a window with it has opened; false: none does
  std::string Reads(std::string_view name);            // the text there
  bool Tap(std::string_view name, size_t number = 0);  // false: it is not there, or something covers it
  void Drag(Vector2 from, Vector2 to, double seconds);

  // The constructor starts the game and waits until it can be played. At any moment it can be killed and
  // started again; what happens between the two happens to a device whose game is not running.
  void KillAndRestart(double secondsLater = 0);
  void Kill();
  void Start();
  void WaitForStart();
  void Look(const std::string& picture);

  bool toleratesErrors = false;            // else a story fails with the first error that the game logs
  std::unique_ptr<GraphicsDevice> device;  // of Look; outlives the game, whose textures are on it
  TestBackend backend;
  TestHome home;

 private:
  double deviceUtc;
  std::optional<Game> game;
  OverlayWatch overlayWatch;
  std::unique_ptr<GameScreen> screen;
};
