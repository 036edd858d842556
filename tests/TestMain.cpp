#define DOCTEST_CONFIG_IMPLEMENT
#include <cstdlib>

#include <doctest/doctest.h>

#include "engine/base/Log.h"
#include "engine/base/Mistakes.h"
#include "engine/tasks/Background.h"
#include "server/ClientServerMessage.h"

int main(int argc, char** argv) {
  Log::SetQuiet(true);
  Mistakes::endTheGame = true;
  Workers::holdUpFrames = true;
  ClientServerMessage::TIMEOUT_VALUE = 300;
  setenv("TZ", "UTC", true);
  return doctest::Context(argc, argv).run();
}
