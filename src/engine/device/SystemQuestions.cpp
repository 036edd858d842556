#include "engine/device/SystemQuestions.h"

#include "engine/device/AwayFromGame.h"

Task<bool> SystemQuestions::AskPermission(std::string permission) {
  asked.push_back(permission);
  co_await AwayFromGame(secondsToAnswer, "The system asks about " + permission);
  co_return playerAgrees;
}
