// All chance in the game. Tests seed both generators, or script what they answer.
#pragma once

#include <cstdint>
#include <deque>
#include <random>

class Random {
public:
    static constexpr int kCMax = 2147483647;

    static Random& Get();

    // The shared generator, a 32-bit Mersenne Twister.
    uint32_t Bits();
    float Fraction() { return static_cast<float>(Bits() / 4294967296.0); }  // 0 <= x <= 1; 1 is very rare
    int Int(int low, int high);                                             // both ends included
    float Float(float low, float high) { return low + (high - low) * Fraction(); }
    void Seed(uint32_t seed);

    // The plain generator: 0 to kCMax.
    int C();
    void SeedC(uint32_t seed);

    // Sets the next results of Bits and C. After these the generators go on.
    void Script(std::deque<uint32_t> bits) { bits_ = std::move(bits); }
    void ScriptC(std::deque<int> values) { c_ = std::move(values); }

private:
    std::mt19937 twister_{std::random_device{}()};
    std::minstd_rand plain_{1};
    std::deque<uint32_t> bits_;
    std::deque<int> c_;
};
