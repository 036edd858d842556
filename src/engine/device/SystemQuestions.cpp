#include "engine/device/SystemQuestions.h"

#include "engine/device/AwayFromGame.h"

Task<bool> SystemQuestions::AskPermission(std::string permission) {
  asked.push_back(std::move(permission));
  co_await AwayFromGame(secondsToAnswer);
  co_return playerAgrees;
}

Task<bool> SystemQuestions::AskForRating() { return AskPermission("rating"); }
