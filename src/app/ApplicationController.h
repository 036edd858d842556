#pragma once
#include <string>

#include "engine/objects/Scene.h"
#include "modules/application_state/IApplicationStateTools.h"
#include "modules/gameplay_components/FollowedApplication.h"
#include "ui/loader/LoaderWindow.h"

// Follows the application's life. Whoever comes back to the game plays on at once, and is asked to wait only
// if the backend needs long to tell the time.
class ApplicationController : public Component, FollowedApplication {
 public:
  static ApplicationController* Get();  // null until Init

  Event<bool> OnAppResume;  // the player is there, or away
  Event<> OnAppQuit;

  void Construct(IApplicationStateTools& applicationStateTools) { tools = &applicationStateTools; }
  void OnCreate() override;
  void Init();  // from now on it follows focus and pauses

  bool IsFocused() const;
  // The wait for the backend's time when the game starts. It offers a newer version of the game, or insists
  // on it.
  Routine<> LaunchServerCommunication() { return WaitServer(true); }
  // For the loader, beside any wait for the backend.
  static Routine<> CoverIfSlow(ELoaderAppearanceReason reason);
  static Routine<> TellIfSlow();
  void OpenUrl(const std::string& url);

 private:
  Event<bool>* ResumeEvent() override { return &OnAppResume; }
  void CheckAppState();
  Routine<> StartAfterPause();
  Routine<> WaitServer(bool openUpdateWindowIfNeed);
  void Quit();

  IApplicationStateTools* tools = nullptr;
  RoutineHandle startAfterPause;
};
