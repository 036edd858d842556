#include <doctest/doctest.h>

#include "game/base/Currency.h"

TEST_CASE("amounts are shown with a letter for each thousand") {
  struct Row {
    CurrencyType type;
    double count;
    const char* text;
  };
  using enum CurrencyType;
  for (auto [type, count, text] : {Row{Soft, 0, "0"},
                                   {Soft, 7, "7"},
                                   {Soft, 999, "999"},
                                   {Soft, 1000, "1a"},
                                   {Soft, 1500, "1.5a"},
                                   {Soft, 1234567, "1.23b"},
                                   {Soft, 999995, "1b"},
                                   {Soft, 0.5, ".5"},
                                   {Soft, 1e78, "1z"},
                                   {Soft, 1e81, "1aa"},
                                   {Soft, 2.5e84, "2.5ab"},
                                   {Soft, 1e159, "1ba"},
                                   {Hard, 12, "12"},
                                   {Hard, 2.5, "2.5"},
                                   {Hard, 1365, "1365"}}) {
    CAPTURE(count);
    CHECK(Currency(type, count).ToString() == text);
  }
}

TEST_CASE("amounts add, subtract and compare across powers") {
  Currency small(CurrencyType::Soft, 5e80), large(CurrencyType::Soft, 5, 1);
  CHECK(large > small);
  CHECK((large + small).ToPower(0) == doctest::Approx(5e78 + 5e80));
  CHECK((large - large) == 0);
  CHECK(Currency(CurrencyType::Soft, 0.5, 1).power == 0);
  CHECK(Currency(CurrencyType::Soft, 1000) == 1000);
  CHECK(Currency(CurrencyType::Soft, 1000) > 999.5);
  CHECK((Currency(CurrencyType::Hard, 1) + 5).type == CurrencyType::Hard);
  CHECK_THROWS(Currency(CurrencyType::Hard, 1) + Currency(CurrencyType::Soft, 1));
}
