// A range of whole numbers that includes both ends; an end of -1 is open.
#pragma once

#include <string>

struct ValueRange {
    int first = -1, second = -1;

    bool IsOpen() const { return first == -1 && second == -1; }
    bool Contains(int value) const {
        return (first == -1 || value >= first) && (second == -1 || value <= second);
    }
    std::string to_string() const {
        return "(" + std::to_string(first) + ", " + std::to_string(second) + ")";
    }
};
