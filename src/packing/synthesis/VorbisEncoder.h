#pragma once
#include <string>

#include "engine/audio/Samples.h"

// The bytes of an .ogg file; equal samples give equal bytes.
std::string EncodeVorbis(const Samples& samples);
