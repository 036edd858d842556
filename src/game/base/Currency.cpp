#include "game/base/Currency.h"

#include <cmath>
#include <stdexcept>
#include <tuple>

#include "engine/base/Numbers.h"

namespace {

const double _transferPower = 1e81;               // from here on a count moves to the next power
const double kPowerStep = _transferPower / 1000;  // what one power is worth

std::string Letter(int index) {
  return index > 0 && index <= 26 ? std::string(1, char('a' + index - 1)) : "";
}

// At most two decimals and no zero before the point: .5
std::string ShortNumber(double value) {
  std::string text = NumberText(value, 2);
  if (text == "0") return "";
  if (text.starts_with("0.")) return text.substr(1);
  return text.starts_with("-0.") ? "-" + text.substr(2) : text;
}

Currency Combine(const Currency& left, const Currency& right, double sign) {
  if (left.type != right.type) throw std::invalid_argument("amounts of different currencies");
  int apart = left.power - right.power;
  // Two powers below, an amount is lost in the precision of a double.
  if (apart >= 2) return left;
  if (apart <= -2) return Currency(left.type, sign * right.count, right.power);
  int power = std::min(left.power, right.power);
  return Currency(left.type, left.ToPower(power) + sign * right.ToPower(power), power);
}

}  // namespace

Currency::Currency(CurrencyType type, double count, int power) : type(type), count(count), power(power) {
  TransferPower();
}

void Currency::TransferPower() {
  auto [moved, steps] = TransferPowerOfDouble(count);
  count = moved;
  power += steps;
  while (count < 1 && power > 0) {
    --power;
    count *= kPowerStep;
  }
}

std::pair<double, int> Currency::TransferPowerOfDouble(double value) {
  int power = 0;
  for (; value >= _transferPower && std::isfinite(value); ++power) value = value / _transferPower * 1000;
  return {value, power};
}

double Currency::ToPower(double count, int power, int targetPower) {
  for (; power > targetPower; --power) count *= kPowerStep;
  return count;
}

Currency Currency::Alike(double value) const {
  Currency amount(type);
  std::tie(amount.count, amount.power) = TransferPowerOfDouble(value);
  return amount;
}

Currency operator+(const Currency& left, const Currency& right) { return Combine(left, right, 1); }
Currency operator-(const Currency& left, const Currency& right) { return Combine(left, right, -1); }

std::string Currency::ToString() const {
  if (count == 0 && (power == 0 || type != CurrencyType::Soft)) return "0";
  return type == CurrencyType::Soft ? ToString(count, power) : ShortNumber(count);
}

std::string Currency::ToString(double count, int power) {
  if (count == 0 && power == 0) return "0";
  int thousands = 0;
  for (; count >= 1000 && std::isfinite(count); ++thousands)
    count = RoundHalfToEven(count / 1000 * 100) / 100;
  for (; thousands > 26; thousands -= 26) ++power;
  return ShortNumber(count) + Letter(power) + Letter(thousands);
}
