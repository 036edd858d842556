#include "level/tables/Table.h"

#include "engine/render/ModelReference.h"
#include "game/base/SettingsStorage.h"
#include "game/level/TipsHelper.h"
#include "game/restaurants/UpgradeStorage.h"
#include "level/LevelNews.h"
#include "level/Manager.h"
#include "level/ShowPurchase.h"
#include "level/SpawnedBox.h"
#include "level/tables/Tips.h"

COMPONENT(Chair)
COMPONENT(Table)

void Table::Place(const LevelPlan::Table& described, LevelScene& shown) {
  plan = described;
  scene = &shown;
  for (auto& seat : plan.chairs) {
    auto& chair = Owner().AddChild("chair").Add<Chair>();
    chair.plan = seat;
    chair.myTable = this;
    chairs.push_back(&chair);
  }
  if (plan.open) Furnish();
  LevelNews::Get().upgradeBought.Subscribe(this, [this](const UpgradeData& upgrade) {
    bool isMine = upgrade.upgradeType == UpgradeType::AddTable && upgrade.index == plan.index;
    if (isMine && !upgrade.needBox) ShowPurchase(Owner(), LevelScene::ToWorld(plan.at));
  });
}

void Table::Furnish() {
  isOpened = true;
  scene->PlaceTable(plan);
}

void Table::Open(int spawnerIndex) {
  Furnish();
  for (size_t i = 0; i < chairs.size(); ++i) Manager::Get()->AddCustomer(spawnerIndex);
}

void Table::SpawnBox() {
  auto model = SettingsStorage::Get().GetCustomerBox();
  if (!model) return Open(0);
  auto& box = SpawnedBox::Place(scene->Owner(), plan.at, model->Make(ModelLibrary::Get()));
  box.StandInTheWay();
  box.opened.Subscribe(this, [this] { Open(0); });
}

Tips* Table::GetTips() const { return tips && !tips->IsTaken() ? tips.Get() : nullptr; }

void Table::MakeTips() {
  if (plan.tips == Vector3()) return;
  if (!GetTips()) tips = Tips::Lay(Owner(), plan.tips * ModelLibrary::Get().Scale());
  if (tips) tips->AddCurrency(TipsHelper::GetTipsValue());
}
