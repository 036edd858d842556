#include <limits>

#include <doctest/doctest.h>
#include <nlohmann/json.hpp>

#include "engine/base/Json.h"

namespace {

enum class Kind { Soup, Cake };

struct Cost {
  int coins = 0;
  float gems = 0;
  FIELDS(coins, gems)
};

struct Food {
  int id = 0;
  void Fields(Archive& archive) { archive("id", id, {.general = "Id", .older = "ID"}); }
};

struct Dish : Food {
  std::string name;
  Kind kind = Kind::Cake;
  std::vector<Cost> costs;
  std::map<int, int> sold;
  std::optional<int> parent;
  std::vector<uint8_t> picture;
  int seen = 0;
  int Total() const { return int(costs.size()); }

  void Fields(Archive& archive) {
    Food::Fields(archive);
    VISIT(name, kind, costs, sold, parent, picture)
    archive("seen", seen, {.kind = FieldKind::Private});
    int total = Total();
    archive("Total", total, {.kind = FieldKind::Property});
  }
};

}  // namespace

TEST_CASE("one field list serves every mapping") {
  struct Row {
    const char *in, *record, *general;
  };
  for (
      auto& [in, record, general] : {
          Row{"{}", R"({"id":0,"name":"","kind":1,"costs":[],"sold":{},"parent":null,"picture":"","seen":0})",
              R"({"Id":0,"name":"","kind":1,"costs":[],"sold":{},"parent":null,"picture":"","Total":0})"},
          Row{R"({"ID":3,"name":null,"kind":0,"costs":[{"gems":0.1}],"sold":{"7":2},"parent":4,"picture":"AQI=","seen":5})",
              R"({"id":3,"name":"","kind":0,"costs":[{"coins":0,"gems":0.1}],"sold":{"7":2},"parent":4,"picture":"AQI=","seen":5})",
              R"({"Id":3,"name":"","kind":0,"costs":[{"coins":0,"gems":0.1}],"sold":{"7":2},"parent":4,"picture":"AQI=","Total":1})"},
      }) {
    CAPTURE(in);
    auto dish = FromJson<Dish>(std::string_view(in));
    CHECK(ToJson(dish) == record);
    CHECK(ToJson(dish, JsonMapping::General) == general);
    CHECK(ToJson(FromBson<Dish>(ToBson(dish)), JsonMapping::General) == general);
  }
}

TEST_CASE("a value that does not fit names its field") {
  CHECK_THROWS_WITH(FromJson<Dish>(std::string_view(R"({"costs":[{"coins":"many"}]})")),
                    R"(costs: coins: a number is needed, not "many")");
}

TEST_CASE("what is no number is never written, and a null leaves the default") {
  Cost cost;
  cost.gems = std::numeric_limits<float>::infinity();
  CHECK_THROWS_WITH(ToJson(cost), "gems is inf, which is no number");
  CHECK_THROWS_WITH(ToBson(cost), "gems is inf, which is no number");
  Dish dish;
  ReadFromJson(R"({"id":null,"kind":null,"costs":[{"coins":2,"gems":null}]})", dish);
  CHECK(dish.kind == Kind::Cake);
  CHECK(dish.costs[0].coins == 2);
  CHECK(dish.costs[0].gems == 0);
}

TEST_CASE("texts and numbers come back from JSON as they were") {
  struct All {
    std::vector<double> numbers;
    std::string text;
    FIELDS(numbers, text)
  } all{{0, -1.5, 1e-7, 123456789012, 1e81, 5e-324, 1.0 / 3}, "\"\\\x01 Zoë 🍜 {[,:]}"};
  for (int indent : {-1, 4}) {
    auto text = WriteJsonText(JsonMapping::Record, FieldsOf(all), indent);
    auto read = FromJson<All>(std::string_view(text));
    CHECK(read.numbers == all.numbers);
    CHECK(read.text == all.text);
    CHECK(JsonToText(ParseJson(text), indent) == text);
  }
}

TEST_CASE("JSON from outside can't exhaust the game") {
  CHECK_THROWS_WITH(ParseJson(std::string(50'000'000, '[')), "this JSON is nested too deeply");
  CHECK_NOTHROW(ParseJson('"' + std::string(500, '[') + R"(\"{")"));
  for (std::string number : {"1e30", "-1e30", "18446744073709551615", "4294967296", "1e400"}) {
    CAPTURE(number);
    CHECK_THROWS(FromJson<Cost>(std::string_view(R"({"coins":)" + number + "}")));
  }
  std::vector<uint8_t> bson;
  for (int i = 0; i < 1'000'000; ++i) bson.insert(bson.end(), {0xff, 0xff, 0xff, 0x7f, 3, 'a', 0});
  CHECK_THROWS_WITH(FromBson<Cost>(bson), "this JSON is nested too deeply");
}

TEST_CASE("BSON tells the widths of numbers apart") {
  struct Widths {
    int Value = 5;
    int64_t wide = 5;
    uint32_t large = 0;
    FIELDS(Value, wide, large)
  } widths;
  auto bson = ToBson(widths);
  CHECK(bson.size() == 41);
  CHECK(bson[4] == 0x10);
  CHECK(bson[15] == 0x12);
  CHECK(FromBson<Widths>(bson).wide == 5);
  widths.large = 1u << 31;
  CHECK_THROWS_WITH(ToBson(widths), "large: too large for BSON");
}
