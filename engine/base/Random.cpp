/*
 * Draws from scripted values first and, once these run out, from the seeded generators.
 */
#include "engine/base/Random.h"

#include <utility>

Random& Random::Get() {
    static Random random;
    return random;
}

uint32_t Random::Bits() {
    if (bits_.empty()) return static_cast<uint32_t>(twister_());
    const uint32_t next = bits_.front();
    bits_.pop_front();
    return next;
}

int Random::Int(int low, int high) {
    if (low > high) std::swap(low, high);
    const uint64_t span = static_cast<uint64_t>(static_cast<int64_t>(high) - low) + 1;
    // Scales 32 random bits to the span: for 1 to 6, Bits() = 2147483648 gives 2147483648 * 6 >>
    // 32 = 3, so the answer is 4.
    return static_cast<int>(low + static_cast<int64_t>(Bits() * span >> 32));
}

void Random::Seed(uint32_t seed) { twister_.seed(seed); }

int Random::C() {
    // The generator's smallest result is 1, so subtracting 1 makes 0 possible.
    if (c_.empty()) return static_cast<int>((plain_() - 1) % (static_cast<unsigned>(kCMax) + 1u));
    const int next = c_.front();
    c_.pop_front();
    return next;
}

void Random::SeedC(uint32_t seed) { plain_.seed(seed); }
