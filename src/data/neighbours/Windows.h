#pragma once
#include <string_view>

#include "data/neighbours/Upward.h"
#include "engine/tasks/Task.h"

struct AuthenticateMessageResponse;

// Why the loading window covers the game.
enum class ELoaderAppearanceReason { None = 0, NoInternet = 1, LoadLevel = 2, AppNotFocus = 4 };

// What the application's life and the link to the backend ask of the windows.
struct Windows : Upward<Windows> {
  // The loading window stays until every reason for it is gone.
  virtual void ShowLoader(ELoaderAppearanceReason) {}
  virtual void HideLoader(ELoaderAppearanceReason) {}
  virtual bool IsLoaderShown() { return false; }
  virtual void SetConnectingActive(bool) {}  // the loading window's notice that the backend is slow

  // Each ends when the player has decided.
  virtual Task<> ShowUpdateWindow(bool /*forceUpdate*/) { return CompletedTask(); }
  virtual Task<> ShowAccountSelectWindow(const AuthenticateMessageResponse&) { return CompletedTask(); }

  virtual bool IsLicenseWindowOpen() { return false; }
  virtual std::string_view CurrentWindowControllerName() { return ""; }  // its class; empty without one
};
