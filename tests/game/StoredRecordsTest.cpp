// Players' databases and cloud saves hold these names: whoever changes one loses what is stored under it.
#include <fstream>

#include <doctest/doctest.h>
#include <nlohmann/json.hpp>

#include "TestHome.h"
#include "game/AllPlayerRecords.h"

namespace {

std::string Lines(const Json& json) { return json.dump(2); }

template <class T>
std::string LinesOf(const T& value) {
  return Lines(Json::parse(ToJson(value)));
}

struct Sweep {
  Json expected = Json::parse(std::ifstream("tests/game/new_records.json"));
  size_t checked = 0;

  // Writes a new record, as the storage would, and lets the storage read it.
  template <class S>
  void Check() {
    using Record = typename S::RowType;
    auto table = DBHelper::GetTableName<Record>();
    CAPTURE(table);
    INFO("what is new in a record also stands in tests/game/new_records.json");
    REQUIRE(expected.contains(table));
    auto text = Lines(expected[table]);
    ++checked;

    Record record;
    record.id = 1;
    DBHelper::CreateTableIfNotExists<Record>();
    S::Get().UpdateItem(record);
    std::string stored;
    DBHelper::LoadObject<Record>(1, [&](SqliteStatement& row) { stored = row.Text(DBHelper::dataField); });
    CHECK(Lines(Json::parse(BaseUserData::Decrypt(stored))) == text);

    S::Get().InitItems();
    auto all = S::Get().GetAllData();
    REQUIRE(all.baseUserData.size() == 1);
    CHECK(LinesOf(all.baseUserData[0]) == text);
    BaseSerializableData<Record> fromCloud;
    ReadFromJson(ToJson(all, JsonMapping::General), fromCloud, JsonMapping::General);
    CHECK(LinesOf(fromCloud.baseUserData[0]) == text);
  }

  template <class T>
  void CheckPart(const char* name) {
    ++checked;
    CHECK(LinesOf(T()) == Lines(expected[name]));
  }
};

}  // namespace

TEST_CASE("every record is stored and read under its old names") {
  TestHome home;
  Sweep sweep;
  AllPlayerRecords::ForEach([&]<class S>(S&) { sweep.Check<S>(); });
  sweep.CheckPart<ChestsWithCounter>("a chest in chestsInStock or chestsOpen");
  sweep.CheckPart<EquipmentUserDataElement>("a garment in elements");
  sweep.CheckPart<ShopKitElement>("a reward in unclaimedRewards");
  sweep.CheckPart<SkinWithAd>("a uniform in skinsWithAd");
  CHECK(sweep.checked == sweep.expected.size());
  CHECK_FALSE(home.Logged("Error"));
}

TEST_CASE("the records of progress events have names of their own in the cloud save") {
  auto cloudForm = [](const auto& record) { return ToJson(record, JsonMapping::General); };
  CHECK(cloudForm(ProgressEventUserData()) ==
        R"({"id":0,"Stage":1,"StageProgress":0.0,"LastAnimatedStage":0,"GoodsUnderWay":0.0})");
  CHECK(cloudForm(ProgressEventManagerUserData(3, 9)) ==
        R"({"id":3,"ID":3,"Level":0,"CardCount":0,"LastCollectTime":9,"GoodCount":0,"IsAutomated":false})");
  CHECK(cloudForm(ProgressEventInvestorUserData()) ==
        R"({"id":0,"Level":0,"CurrentProgress":0,"RewardAvailableTime":0})");
}
