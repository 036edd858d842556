// The layers that a recipe paints with by hand: oscillators, noise and voices.
//
// All know the options  t start, d length, a attack, k decay, r release (seconds), v volume curve, pan.
#pragma once
#include "packing/synthesis/SoundCanvas.h"

// An oscillator: w=sine|saw, f pitch curve, vib and vibhz vibrato, lp filter curve.
void AddTone(RecipeOptions& options, const Placement& at, SoundCanvas& canvas);

// Noise: lp and hp filter curves with resonance q; grains per second (0 is smooth) and their decay graink;
// rough: paper-like flutter in Hz; trem: purr in Hz; swell, cycles and phase: a slow rise and fall.
void AddNoise(RecipeOptions& options, const Placement& at, SoundCanvas& canvas);

// The same noise over the whole loop, without a seam.
void AddBed(RecipeOptions& options, const Placement& at, SoundCanvas& canvas);

// A throat: f pitch curve, vowel=m>i>a>o, size 1 for an adult and 1.8 for a cat, breath: share of noise.
void AddVoice(RecipeOptions& options, const Placement& at, SoundCanvas& canvas);
