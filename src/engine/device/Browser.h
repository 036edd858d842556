// Opens pages outside the game. Addresses may come from downloaded tables, so only plain ones are let
// through.
#pragma once
#include <string>

#include "engine/base/Event.h"
#include "engine/base/Run.h"

class Browser {
 public:
  static Browser& Get() { return Run::Get<Browser>(); }

  Event<const std::string&> cannotOpen;  // no program here shows pages

  std::string storeScheme;  // allowed besides http and https: leads to the game's page in the store

  // Has a scheme and a host, and no sign that needs escaping.
  static bool IsPlain(const std::string& address);
  // Answers whether the address may be opened. Without a display the player is taken to look at it for a
  // moment.
  bool Open(const std::string& address);
  const std::string& LastOpened() const { return lastOpened; }

 private:
  std::string lastOpened;
};
