// What a recipe's layers are drawn on, and the tools that several of them share.
#pragma once
#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/audio/Samples.h"
#include "packing/synthesis/RecipeOptions.h"

inline constexpr double kTurn = 2 * std::numbers::pi;

// Where and how a piece is placed in the sound.
struct Placement {
  double start = 0, gain = 1, pan = 0, pitch = 1;
};

struct SoundCanvas {
  RecipeRandom random;
  double loopSeconds = 0;  // 0: the sound is no loop
  Samples sound{{{}, {}}};

  void Add(size_t i, double value, double pan) {
    if (i >= sound.Length()) sound.Resize(i + 1);
    sound.channels[0][i] += float(value * std::min(1.0, 1 - pan));
    sound.channels[1][i] += float(value * std::min(1.0, 1 + pan));
  }
};

// A two-pole filter that gives low, band and high at once.
struct StateFilter {
  double low = 0, band = 0, high = 0;

  void Run(double value, double hertz, double resonance = 0.75) {
    const double g = std::tan(std::numbers::pi * std::clamp(hertz, 10.0, kSampleRate * 0.45) / kSampleRate);
    const double damping = 1 / resonance;
    band = (first + g * (value - second)) / (1 + g * (g + damping));
    low = second + g * band;
    high = value - damping * band - low;
    first = 2 * band - first;
    second = 2 * low - second;
  }

 private:
  double first = 0, second = 0;
};
