// Puts restaurants on the screen and takes them away, behind the loader: the next one when the player has
// completed his, the one of the running event, and back.
#pragma once
#include <optional>

#include "engine/base/Event.h"
#include "engine/base/Run.h"
#include "engine/tasks/Task.h"
#include "level/Level.h"
#include "modules/content_management/ContentConsumer.h"

class LevelController {
 public:
  static LevelController& Get() { return Run::Get<LevelController>(); }

  Event<> OnNextLevel;              // the player has passed his level and is still in it
  Event<> OnLevelChanged;           // its guests and staff are gone, and it goes next
  Event<> OnLevelGameObjectLoaded;  // another one stands there as the player left it
  Event<> OnEventEntered;           // for the first time while the event runs

  // Before the start: a save can name a level that is no longer in the tables. The player keeps all else.
  static void ReplaceMissingLevel();
  // Also before it: a game that was killed on the way to the next level still has what was built in the last.
  static void ForgetPassedLevels();

  // Shows the level in place of the present one. It is at work at once unless its caller wants to start it.
  // Fails if there is none.
  Task<> LoadLevel(int levelId, bool isLevelInitialized);
  void ReleaseLevel();

  // The player goes on. With showMap he sees the way to his new city.
  void GoNextLevel(bool showMap);  // first an advertisement, if one is due
  void LoadNextLevel(bool showMap);
  void LoadLevelByIndex(int levelId);  // any level, without prizes: for developers

  // Enters the event's level or leaves it; with forceToMain it only leaves, because the event is over.
  void SwitchEventState(bool forceToMain);
  void EnableView();   // the HUD and the level can be touched
  void DisableView();  // while the level shows itself

  // Tells the story of the event that runs, if its city has one.
  static Task<> TryShowComicsWindow();

  static float GetProgress();  // of all benches together, 0 to 1
  static bool IsLevelComplete() { return GetProgress() >= 1; }

  // Owns what is loaded for the present level; null without one.
  IContentConsumer* LevelContentConsumer() { return consumer ? &*consumer : nullptr; }

 private:
  Task<> ChangeLevel(const LevelData& left);
  Task<> SwitchEvent(const LevelData& target);
  Task<> EmptyLevel();
  void StartLevel();
  Task<> UncoverLevel();

  bool isChanging = false;
  std::optional<ContentConsumer> consumer;
  std::optional<CancellationSource> download;
};
