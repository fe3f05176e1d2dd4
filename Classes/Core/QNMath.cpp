#include "Core/QNMath.h"

int64_t QNMath::Base36ToDecimal(std::string_view text) {
    uint64_t number = 0;  // a text too long keeps the low 64 bits
    for (const char c : text) {
        if (c >= '0' && c <= '9')
            number = number * 36 + (c - '0');
        else if (c >= 'a' && c <= 'z')
            number = number * 36 + (c - 'a' + 10);
    }
    return static_cast<int64_t>(number);
}

std::string QNMath::DecimalToBase29(uint64_t number) {
    std::string text;
    do text.insert(text.begin(), "0123456789abcdefghijklmnopqrs"[number % 29]);
    while (number /= 29);
    return text;
}
