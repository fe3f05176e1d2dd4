#pragma once

#include <numbers>

inline constexpr float kPi = std::numbers::pi_v<float>;
inline constexpr float kRadians = kPi / 180;  // in a degree
