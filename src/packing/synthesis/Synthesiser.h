// Makes sounds from readable recipes; the same recipes always give the same sounds.
#pragma once
#include <expected>
#include <string>
#include <vector>

#include "engine/audio/Samples.h"

struct Recipe;
class RecipeBook;

struct SynthesisedSound {
  std::string name;
  Samples samples;
  std::string report;  // length, loudness, peak and what went against the recipe's wishes
};

// Throws std::runtime_error for what it does not understand in the recipe.
SynthesisedSound Synthesise(const RecipeBook& book, const Recipe& recipe);

struct RecipeFile {
  std::string name, text;
};

struct SoundFile {
  std::string name;
  std::string vorbis;  // the bytes of an .ogg file
  std::string report;
};

// All sounds of these recipes, read in the order given, or what is wrong in them. Takes about two seconds for
// seventy sounds, on all processors.
std::expected<std::vector<SoundFile>, std::string> MakeSoundFiles(const std::vector<RecipeFile>& recipes);
