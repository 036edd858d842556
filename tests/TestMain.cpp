#define DOCTEST_CONFIG_IMPLEMENT
#include <doctest/doctest.h>

#include "engine/base/Log.h"

int main(int argc, char** argv) {
  Log::SetQuiet(true);
  return doctest::Context(argc, argv).run();
}
