// Memory that libraries keep until the program ends, and that LeakSanitizer would report as lost. Read by
// its runtime in test builds, unused in others.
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
           "leak:libvorbis\n"  // of broken files
           "leak:_dri.so\n";
}

const char* __asan_default_options() { return "print_suppressions=0"; }
}

#ifdef __has_feature
#if __has_feature(address_sanitizer)
// A closed window unloads the graphics driver, whose leaks would then have no name to be excused by.
extern "C" int dlclose(void*) { return 0; }
#endif
#endif
