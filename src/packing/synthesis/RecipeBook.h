// Recipes of sounds: each line below a 'sound' or a 'piece' adds a layer, notes or other pieces to it.
#pragma once
#include <map>
#include <string>
#include <vector>

// A command, "key=value" options and plain words.
struct RecipeLine {
  std::string place;  // file and line number, for complaints
  std::string command;
  std::map<std::string, std::string> options;
  std::vector<std::string> words;
};

struct Recipe {
  std::string name;
  RecipeLine header;
  std::vector<RecipeLine> lines;
};

struct Instrument {
  struct Partial {
    double ratio, gain, decay;
  };
  std::vector<Partial> partials;  // struck bodies: wood, bells, cups
  double tick = 0;                // noise of the stroke
  double attack = 0.001;
  double pluck = 0;  // above 0: a plucked string of this brightness
  double sustain = 0.996;
};

class RecipeBook {
 public:
  std::map<std::string, Instrument> instruments;
  std::map<std::string, std::vector<double>> chords;
  std::map<std::string, Recipe> pieces;  // building blocks, no sounds of their own
  std::vector<Recipe> sounds;

  // Throws std::runtime_error, with file and line, for what it does not understand.
  void Read(const std::string& file, const std::string& text);
};
