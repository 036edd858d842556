// The amount type of every currency. An amount is count * 10^78^power: a level's coins outgrow a double.
#pragma once
#include <compare>
#include <string>
#include <utility>

#include "engine/base/Fields.h"

enum class CurrencyType { Soft, Hard, EventToken, SkinToken, EliteSkinToken, AdTicket, BattlePassPoint };

struct Currency {
  CurrencyType type = CurrencyType::Soft;
  double count = 0;
  int power = 0;
  FIELDS(type, count, power)

  Currency() = default;
  explicit Currency(CurrencyType type) : type(type) {}
  Currency(CurrencyType type, double count, int power = 0);

  void TransferPower();  // brings it into its normal form
  static std::pair<double, int> TransferPowerOfDouble(double value);
  double ToPower(int targetPower) const { return ToPower(count, power, targetPower); }
  static double ToPower(double count, int power, int targetPower);

  // Throw std::invalid_argument for amounts of different types.
  friend Currency operator+(const Currency& left, const Currency& right);
  friend Currency operator-(const Currency& left, const Currency& right);
  friend Currency operator+(const Currency& left, double right) { return left + left.Alike(right); }
  friend Currency operator-(const Currency& left, double right) { return left - left.Alike(right); }

  // By value; the types play no part.
  friend std::partial_ordering operator<=>(const Currency& left, const Currency& right) {
    if (left.power != right.power) return left.power <=> right.power;
    return left.count <=> right.count;
  }
  friend bool operator==(const Currency& left, const Currency& right) { return (left <=> right) == 0; }
  friend std::partial_ordering operator<=>(const Currency& left, double right) {
    return left <=> left.Alike(right);
  }
  friend bool operator==(const Currency& left, double right) { return (left <=> right) == 0; }

  // What the player reads: 999, 1.5a, 1.23b. Only soft money has letters.
  std::string ToString() const;
  static std::string ToString(double count, int power);

 private:
  Currency Alike(double value) const;
};
