// The numbers in recipes: notes, curves and random values.
#pragma once
#include <cstdint>
#include <random>
#include <set>
#include <string>
#include <vector>

#include "packing/synthesis/RecipeBook.h"

// Random numbers seeded by a name: the same recipe always gives the same sound.
class RecipeRandom {
 public:
  explicit RecipeRandom(const std::string& name);
  double Unit() { return engine() / 4294967296.0; }
  double Between(double a, double b) { return a + (b - a) * Unit(); }
  double Noise() { return Unit() * 2 - 1; }

 private:
  std::mt19937 engine;  // its sequence is fixed by the standard; that of distributions is not
};

// "a>b>c": values reached at even steps over a layer's length.
struct SoundCurve {
  std::vector<double> points;

  double Linear(double progress) const;
  double Glide(double progress) const;  // by equal ratios, as the ear hears pitch
  SoundCurve Scaled(double factor) const;
};

std::vector<std::string> Split(const std::string& text, char separator);

// "A4", "F#5" or "Bb3" in Hz; anything else is a plain number.
double ParseNumber(const std::string& text);

// Reads a line's options and complains about those nobody asked for.
class RecipeOptions {
 public:
  RecipeOptions(const RecipeLine& line, RecipeRandom& random) : line(line), random(random) {}

  std::string Text(const std::string& key, const std::string& fallback);
  double Number(const std::string& key, double fallback);
  SoundCurve Values(const std::string& key, double fallback);
  void CheckAllRead() const;

 private:
  const std::string* Find(const std::string& key);
  double Pick(const std::string& value);

  const RecipeLine& line;
  RecipeRandom& random;
  std::set<std::string> read;
};
