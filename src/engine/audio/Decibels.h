#pragma once
#include <algorithm>
#include <cmath>

// Silence is -80 decibels.
inline float ToDecibels(float gain) { return 20 * std::log10(std::max(gain, 0.0001f)); }
inline float FromDecibels(float decibels) { return decibels <= -80 ? 0 : std::pow(10.f, decibels / 20); }
