// Read by the leak checker of builds with sanitizers: what graphics drivers and the font list keep for good
// is not ours.
extern "C" const char* __lsan_default_suppressions();
extern "C" const char* __lsan_default_options();

const char* __lsan_default_suppressions() { return "leak:libfontconfig\nleak:<unknown module>\n"; }
const char* __lsan_default_options() { return "print_suppressions=0"; }
