#include "engine/base/Leaks.h"

#ifdef __has_feature
#if __has_feature(address_sanitizer)
#define HAS_LEAK_CHECK
#include <sanitizer/lsan_interface.h>
#endif
#endif

#ifdef HAS_LEAK_CHECK
KeptMemory::KeptMemory() { __lsan_disable(); }
KeptMemory::~KeptMemory() { __lsan_enable(); }
#else
KeptMemory::KeptMemory() = default;
KeptMemory::~KeptMemory() = default;
#endif

// Ignores leaks in these libraries. Only the sanitizer's runtime in test builds calls the two functions.
extern "C" {

const char* __lsan_default_suppressions();
const char* __asan_default_options();

const char* __lsan_default_suppressions() {
    return "leak:libfontconfig\n"
           "leak:libpango\n"
           "leak:libglib\n"
           "leak:libEGL\n"
           "leak:libGL\n"
           "leak:libX11\n"
           "leak:libvorbis\n"  // when a sound file is broken
           "leak:_dri.so\n"
           "leak:libgallium\n";
}

// Keeps less freed memory locked than by default, which halves the memory that eight tests at a time need.
// With intercept_tls_get_addr on, the runtime guesses where a library that was loaded late keeps its threads'
// variables, and on some machines a wrong guess ends the program. It finds them with the option off, too.
const char* __asan_default_options() {
    return "print_suppressions=0:quarantine_size_mb=32:intercept_tls_get_addr=0";
}
}

#ifdef HAS_LEAK_CHECK
// Keeps the graphics driver loaded after the window closes, so that the sanitizer still finds its name and
// ignores its leaks.
extern "C" int dlclose(void*) { return 0; }
#endif
