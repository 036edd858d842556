// What is done to a whole sound after its layers are drawn.
#pragma once
#include "engine/audio/Samples.h"

void AddReverb(Samples& sound, double mix, double seconds);

// Adds what rings on after the loop's end to its start.
void FoldTail(Samples& sound, size_t length);

void RemoveRumble(Samples& sound, double hertz, bool isLoop);
void MixToOneChannel(Samples& sound);
void TrimSilence(Samples& sound);
void Amplify(Samples& sound, double decibels);

// After ITU-R BS.1770 in LUFS: the loudest 400 ms of an effect, the gated mean of a loop.
double Loudness(const Samples& sound, bool isLoop);

double PeakDecibels(const Samples& sound);

// The jump from a loop's last sample to its first, against the largest step in the 50 ms before: below 1 it
// is inaudible.
double SeamJump(const Samples& sound);
