// Memory that a library keeps until the program ends is no leak, though LeakSanitizer reports it.
#pragma once

// While a KeptMemory exists, nothing that this thread allocates is reported as a leak. Excusing leaks by the
// library's name instead costs a test seconds.
class KeptMemory {
public:
    KeptMemory();
    ~KeptMemory();
    KeptMemory(const KeptMemory&) = delete;
};
