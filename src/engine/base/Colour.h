// Its parts go from 0 to 1.
#pragma once
#include <optional>
#include <string_view>

struct Colour {
  float r = 1, g = 1, b = 1, a = 1;

  friend Colour operator*(Colour p, Colour q) { return {p.r * q.r, p.g * q.g, p.b * q.b, p.a * q.a}; }
  friend Colour operator+(Colour p, Colour q) { return {p.r + q.r, p.g + q.g, p.b + q.b, p.a + q.a}; }
  friend Colour operator-(Colour p, Colour q) { return {p.r - q.r, p.g - q.g, p.b - q.b, p.a - q.a}; }
  friend Colour operator*(Colour p, float k) { return {p.r * k, p.g * k, p.b * k, p.a * k}; }
  friend bool operator==(const Colour&, const Colour&) = default;
  Colour WithAlpha(float alpha) const { return {r, g, b, alpha}; }
};

std::optional<Colour> ParseColour(std::string_view text);  // "#rrggbb" or "#rrggbbaa"
