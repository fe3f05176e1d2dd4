// Converts numbers for the signatures of uploaded records: from base 36, and to base 29.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

class QNMath {
public:
    // Digits "0" to "9" and "a" to "z"; any other character is skipped, capitals too.
    static int64_t Base36ToDecimal(std::string_view text);
    static std::string DecimalToBase29(uint64_t number);
};
using ZRMath = QNMath;
