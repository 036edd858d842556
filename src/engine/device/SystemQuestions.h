// Questions that the system itself puts to the player. On a desktop nobody asks: a stand-in answers after a
// moment, as it is told to.
#pragma once
#include <string>
#include <vector>

#include "engine/base/Run.h"
#include "engine/tasks/Task.h"

class SystemQuestions {
 public:
  static SystemQuestions& Get() { return Run::Get<SystemQuestions>(); }

  bool playerAgrees = true;
  double secondsToAnswer = 1;

  Task<bool> AskPermission(std::string permission);  // whether it is given

  const std::vector<std::string>& Asked() const { return asked; }  // permissions, in their order

 private:
  std::vector<std::string> asked;
};
