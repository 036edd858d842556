#define DOCTEST_CONFIG_IMPLEMENT
#include <doctest/doctest.h>

#include "engine/base/Log.h"

// What these libraries keep until the end is not ours to free. The graphics driver is unloaded by then, so it has no
// name any more.
extern "C" const char* __lsan_default_suppressions() { return "leak:libfontconfig\nleak:<unknown module>\n"; }
extern "C" const char* __lsan_default_options() { return "print_suppressions=0"; }

int main(int argc, char** argv) {
  Log::SetQuiet(true);
  return doctest::Context(argc, argv).run();
}
