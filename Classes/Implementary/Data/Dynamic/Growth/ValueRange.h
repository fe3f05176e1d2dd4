// From the first to the second, both included; -1 leaves a side open.
#pragma once

struct ValueRange {
    int first = -1, second = -1;
};
