// Tests hear by measuring.
#pragma once
#include <cmath>
#include <numbers>
#include <span>

#include "engine/audio/Samples.h"

// The level of one frequency in dB; a full sine wave has 0.
inline double LevelAt(std::span<const float> samples, double hertz) {
  double real = 0, imaginary = 0;
  for (size_t i = 0; i < samples.size(); i++) {
    const double share = double(i) / double(samples.size());
    const double window = 1 - std::cos(2 * std::numbers::pi * share);  // keeps neighbours apart
    const double angle = 2 * std::numbers::pi * hertz * double(i) / kSampleRate;
    real += samples[i] * window * std::cos(angle);
    imaginary += samples[i] * window * std::sin(angle);
  }
  return 20 * std::log10(2 * std::hypot(real, imaginary) / double(samples.size()) + 1e-9);
}
