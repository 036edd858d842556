#define DOCTEST_CONFIG_IMPLEMENT
#include <doctest/doctest.h>

#include "engine/base/Log.h"
#include "engine/base/Mistakes.h"

int main(int argc, char** argv) {
  Log::SetQuiet(true);
  Mistakes::endTheGame = true;
  return doctest::Context(argc, argv).run();
}
