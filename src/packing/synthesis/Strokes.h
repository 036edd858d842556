// Single notes of an instrument: struck bodies and plucked strings.
#pragma once
#include "packing/synthesis/SoundCanvas.h"

struct Stroke {
  double start, hertz, seconds;  // only strings are damped after their seconds; struck bodies ring out
  double volume, pan;
  double damp = 1;  // above 1: dies sooner
};

void Play(const Instrument& instrument, const Stroke& stroke, SoundCanvas& canvas);
