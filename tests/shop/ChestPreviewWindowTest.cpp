#include "TestBackend.h"
#include "engine/ui/FindElements.h"
#include "shop/ChestPreviewWindow.h"
#include "shop/TestShop.h"

TEST_CASE("a chest tells how likely its things are") {
  struct Case {
    const char* name;
    const char* chest;
    std::vector<std::string> chances;
  };
  for (
      auto& [name, chest, chances] : std::vector<Case>{
          {"one draw for all",
           R"("rewards":{"equipmentRewards":[{"grade":1,"count":1,"chance":60},{"grade":2,"count":1,"chance":0},{"grade":3,"count":1,"chance":30}]})",
           {"66.67%", "33.33%"}},
          {"a draw for each",
           R"("withMultipleItems":true,"rewards":{"equipmentRewards":[{"grade":1,"count":1,"chance":100},{"grade":2,"count":1,"chance":15}]})",
           {"100%", "15%"}},
          {"gems, but no coins without income",
           R"("rewards":{"currencyRewards":[{"type":0,"max":60},{"type":1,"max":20}]})",
           {"100%"}}}) {
    CAPTURE(name);
    TestShop shop;
    shop.EnterLevel();
    Give<ChestStorage>(std::string(R"([{"id":900,"icon":"Chests/chef-icon.png",)") + chest + "}]");
    ChestPreviewWindow::ShowAsync({.chestId = 900}, WindowPriority::FromClick).Forget();
    REQUIRE(WaitFor([] { return ChestPreviewWindow::Get(); }));
    std::vector<std::string> shown;
    for (auto* element : FindElements(ElementOf(*ChestPreviewWindow::Get()), "chance")) {
      if (element->IsActiveInTree()) shown.push_back(element->Find<Text>()->GetText());
    }
    CHECK(shown == chances);
  }
}
