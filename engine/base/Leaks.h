// Memory that a library keeps until the program ends is not lost, though LeakSanitizer says so.
#pragma once

// What this thread allocates while one lives is never reported. To excuse it afterwards, by the library's
// name, costs a test seconds.
class KeptMemory {
public:
    KeptMemory();
    ~KeptMemory();
    KeptMemory(const KeptMemory&) = delete;
};
