#include "packing/synthesis/RecipeOptions.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <sstream>
#include <stdexcept>

RecipeRandom::RecipeRandom(const std::string& name) {
  uint32_t seed = 2166136261u;
  for (unsigned char c : name) seed = (seed ^ c) * 16777619u;
  engine.seed(seed);
}

// Finds the two points around the progress and mixes them.
template <class Mixing>
static double Blend(const std::vector<double>& points, double progress, Mixing mix) {
  if (points.size() == 1) return points[0];
  const double place = std::clamp(progress, 0.0, 1.0) * double(points.size() - 1);
  const size_t i = std::min(size_t(place), points.size() - 2);
  if (points[i] == points[i + 1]) return points[i];
  return mix(points[i], points[i + 1], place - double(i));
}

double SoundCurve::Linear(double progress) const {
  return Blend(points, progress, [](double a, double b, double share) { return a + (b - a) * share; });
}

double SoundCurve::Glide(double progress) const {
  return Blend(points, progress, [](double a, double b, double share) { return a * std::pow(b / a, share); });
}

SoundCurve SoundCurve::Scaled(double factor) const {
  SoundCurve scaled = *this;
  for (double& point : scaled.points) point *= factor;
  return scaled;
}

std::vector<std::string> Split(const std::string& text, char separator) {
  std::vector<std::string> parts;
  std::istringstream in(text);
  for (std::string part; std::getline(in, part, separator);) parts.push_back(part);
  return parts;
}

double ParseNumber(const std::string& text) {
  static const std::string kKeys = "C D EF G A B";  // a letter's place is its distance from C in semitones
  const bool isNote = !text.empty() && text[0] >= 'A' && text[0] <= 'G';
  const int accidental = !isNote ? 0 : text.find('#') == 1 ? 1 : text.find('b') == 1 ? -1 : 0;
  const char* digits = text.c_str() + (isNote ? 1 : 0) + (accidental ? 1 : 0);
  char* end = nullptr;
  const double value = std::strtod(digits, &end);
  if (end == digits || *end) throw std::runtime_error("not a number or note: " + text);
  if (!isNote) return value;
  const double semitones = double(kKeys.find(text[0])) + accidental + 12 * value - 57;  // from A4
  return 440 * std::pow(2.0, semitones / 12);
}

std::string RecipeOptions::Text(const std::string& key, const std::string& fallback) {
  const std::string* value = Find(key);
  return value ? *value : fallback;
}

double RecipeOptions::Number(const std::string& key, double fallback) {
  const std::string* value = Find(key);
  return value ? Pick(*value) : fallback;
}

SoundCurve RecipeOptions::Values(const std::string& key, double fallback) {
  const std::string* value = Find(key);
  if (!value) return {{fallback}};
  SoundCurve curve;
  for (const std::string& point : Split(*value, '>')) curve.points.push_back(Pick(point));
  if (curve.points.empty()) throw std::runtime_error(key + " has no value");
  return curve;
}

void RecipeOptions::CheckAllRead() const {
  for (const auto& [key, value] : line.options)
    if (!read.contains(key)) throw std::runtime_error("unknown option " + key);
}

const std::string* RecipeOptions::Find(const std::string& key) {
  read.insert(key);
  const auto found = line.options.find(key);
  return found == line.options.end() ? nullptr : &found->second;
}

// "a~b" is a value between the two, drawn anew for each copy of a piece.
double RecipeOptions::Pick(const std::string& value) {
  const size_t wave = value.find('~');
  if (wave == std::string::npos) return ParseNumber(value);
  return random.Between(ParseNumber(value.substr(0, wave)), ParseNumber(value.substr(wave + 1)));
}
