#include "level/benches/Bench.h"

#include "advertising/AdManager.h"
#include "app/HapticFeedbackController.h"
#include "engine/base/Lists.h"
#include "game/base/RandomHelper.h"
#include "game/base/ServerTime.h"
#include "game/base/SettingsStorage.h"
#include "game/clothes/EquipmentHelper.h"
#include "game/level/LevelHelper.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/player/StatHelper.h"
#include "game/restaurants/EventScheduleController.h"
#include "game/restaurants/RunningLevel.h"
#include "game/rewards/Prizes.h"
#include "game/texts/Localization.h"
#include "level/LevelController.h"
#include "level/LevelNews.h"
#include "level/Manager.h"
#include "level/SpawnedBox.h"
#include "level/benches/BenchTable.h"
#include "level/benches/BenchTableView.h"
#include "level/benches/HardPopup.h"
#include "level/benches/UpgradeManager.h"
#include "storage/DBHelper.h"

COMPONENT(Bench)

static constexpr float kStoveHeight = 0.8f;  // tiles

void Bench::Place(const LevelPlan::Bench& described, LevelScene& scene) {
  plan = described;
  if (plan.staff == "waiter") benchType = InteractionType::InteractAsWaiter;
  for (auto& place : plan.places) {
    auto& object = Owner().AddChild("place");
    auto& table = scene.Add<BenchTable>(object);
    table.interactPoint = place.cook;
    table.top = LevelScene::ToWorld(place.at, kStoveHeight);
    table.myView = &object.Add<BenchTableView>();
    table.myView->Show(*this, place, scene);
    tables.push_back(&table);
  }
  if (plan.sign) scene.Place("signPost", *plan.sign);
}

const BenchData& Bench::Data() const {
  if (auto* row = BenchStorage::Get().GetObjectByID(plan.id)) return *row;
  throw std::out_of_range("There is no bench " + std::to_string(plan.id));
}
std::string Bench::Name() const { return Utility::Translate(Data().name); }

int Bench::CookingAnimationId() const {
  static constexpr std::string_view kWays[] = {"cook", "flip", "chop", "shake", "bake", "sprinkle"};
  return int(std::ranges::find(kWays, plan.cooks) - kWays) % int(std::size(kWays));
}

// The record is asked for each time: a save from the backend may put another in its place.
const BenchUserData& Bench::Record() const {
  static const BenchUserData kNone;
  auto* record = BenchUserStorage::Get().GetDataOrCreateNew(plan.id, false);
  return record ? *record : kNone;
}
BenchUserData& Bench::Change() { return *BenchUserStorage::Get().GetDataOrCreateNew(plan.id, true); }
void Bench::Clear() { BenchUserStorage::Get().RemoveItem(plan.id); }

// Prices and revenue follow from the level step by step, so that changed tables reach old saves too.
void Bench::Init(Manager& runs, int index) {
  manager = &runs;
  myIndex = index;
  for (auto& table : tables) table->Init(*this);
  int saved = Lvl();
  if (saved == 0) return;
  Install(true);
  while (Lvl() < std::min(saved, LevelHelper::Get().GetMaxBenchLevel())) Upgrade(true);
  Save();
}

void Bench::SetLevel(int level) {
  Change().Level = level;
  OnLevelChanged.Raise(level);
}

void Bench::BeginAtFirstLevel() {
  Change().BenchUpgradeCost = Data().baseUpgradePrice;
  Change().Revenue = GetBaseRevenue();
  SetLevel(1);
}

// Whoever has brought all benches to the top has completed the restaurant.
static void TellIfLevelIsComplete() {
  if (LevelIsInEventState::IsInEvent() || !LevelController::IsLevelComplete()) return;
  StatHelper::PlayerCompleteLevel(LevelHelper::Get().GetCurrentLevel()->id,
                                  EquipmentHelper::GetWornRevenue());
  LevelNews::Get().levelCompleted.Raise();
}

void Bench::Install(bool fromSave) {
  if (fromSave) {
    BeginAtFirstLevel();
    OpenTables(1);
    return manager->AddBench(*this, true);
  }
  auto& money = LevelHelper::Get();
  if (isOpened() || !money.CanPay(InstallPrice())) return;
  DBHelper::AllOrNothing([&] {
    money.SpendMoney(InstallPrice());
    BeginAtFirstLevel();
    Save();
    SpawnBox();
  });
  manager->AddBench(*this, false);
  StatHelper::SendNewTableEvent(Id(), Lvl());
  LevelNews::Get().benchInstalled.Raise(*this);
  TellIfLevelIsComplete();
}

void Bench::RaiseLevel() {
  SetLevel(Lvl() + 1);
  RecalculateUpgradePrice();
  RecalculateRevenue();
}

void Bench::Upgrade(bool fromSave, bool isAdUpgrade) {
  auto& level = LevelHelper::Get();
  if (Lvl() >= level.GetMaxBenchLevel()) return;
  if (fromSave) {
    RaiseLevel();
    if (level.NeedAddTable(Lvl())) OpenTables(1);
    return;
  }
  double price = GetUpgradePriceWithBonuses();
  if (!isAdUpgrade && !level.CanPay(price)) return;
  DBHelper::AllOrNothing([&] {
    if (!isAdUpgrade) level.SpendMoney(price);
    RaiseLevel();
    Save();
    if (level.NeedAddTable(Lvl())) {
      SpawnBox();
      StatHelper::SendNewTableEvent(Id(), Lvl());
    }
    GiveBonuses();
  });
  LevelNews::Get().benchUpgraded.Raise(*this);
  TellIfLevelIsComplete();
}

void Bench::GiveBonuses() {
  if (LevelHelper::Get().NeedAddBonus(BenchUpgradeBonusType::Hard, Lvl())) {
    auto& settings = SettingsStorage::Get();
    if (EventScheduleController::Get().IsStoryMod()) {
      PlayerHelper::Get().AddMoney(CurrencyType::EventToken, settings.GetAdditionalEssenceBenchUpgrades(),
                                   "benchUpgrade");
    } else {
      PlayerHelper::Get().AddMoney(CurrencyType::Hard, settings.GetAdditionalHardBenchUpgrades(),
                                   "benchUpgrade");
      StatHelper::SendGetHardStat("benchUpgrade", settings.GetAdditionalHardBenchUpgrades());
    }
    HapticFeedbackController::Vibrate(VibrateStyle::Medium, false);
  }
  if (auto* reward = LevelHelper::GetBenchLevelReward(Data(), Lvl()))
    Prizes::Grant(*reward, {.placement = "benchUpgrade"});
}

// Each step counts in whole coins, and there is always one more.
static double Raise(double value, double factor) {
  double raised = std::floor(value * factor);
  return std::abs(raised - value) < 0.1 ? value + 1 : raised;
}

static double FactorAt(int level, const std::vector<int>& levels, const std::vector<double>& factors,
                       double usual) {
  auto reached = std::ranges::lower_bound(levels, level);
  return reached == levels.end() ? usual : factors[size_t(reached - levels.begin())];
}

void Bench::RecalculateUpgradePrice() {
  double factor = FactorAt(Lvl(), Data().lvlsPriceOverride, Data().coefficientsPriceOverride, 1.2);
  Change().BenchUpgradeCost = Raise(Record().BenchUpgradeCost, factor);
}
double Bench::RevenueAt(int level) const {
  double factor = FactorAt(level, Data().lvlsRevenueOverride, Data().coefficientsRevenueOverride, 1.08);
  if (LevelHelper::Get().NeedUpgradeRevenueX2(level)) factor *= 2;
  return Raise(Record().Revenue, factor);
}
void Bench::RecalculateRevenue() { Change().Revenue = RevenueAt(Lvl()); }
double Bench::DishRevenue() const { return Revenue() * UpgradeManager::Get().GetRevenuePowerOfBench(Id()); }
double Bench::NextDishRevenue() const {
  return RevenueAt(Lvl() + 1) * UpgradeManager::Get().GetRevenuePowerOfBench(Id());
}

double Bench::GetUpgradePriceWithBonuses() const {
  double price = Record().BenchUpgradeCost;
  if (UseEquipmentBonus()) price *= 1 - EquipmentHelper::GetWornBonus(EquipmentBonusTypes::BenchUpgradeSale);
  return std::floor(std::max(price, 1.));
}

bool Bench::CanUpgrade() const {
  auto& level = LevelHelper::Get();
  if (!isOpened()) return level.CanPay(InstallPrice());
  return Lvl() != level.GetMaxBenchLevel() && level.CanPay(GetUpgradePriceWithBonuses());
}

bool Bench::CanUpgradeForAd() const {
  int first = Data().adOpenLevel;
  return first != 0 && Lvl() >= first && Lvl() != LevelHelper::Get().GetMaxBenchLevel() &&
         Record().CountWatched < SettingsStorage::Get().GetBenchAdMaxCount() &&
         AdManager::Get().adIsAvailable();
}

int Bench::LevelsForAd() const {
  return std::min(SettingsStorage::Get().GetBenchAdUpgradeCountOfLvls(),
                  LevelHelper::Get().GetMaxBenchLevel() - Lvl());
}

void Bench::UpgradeForAd() {
  auto& settings = SettingsStorage::Get();
  auto& record = Change();
  int now = Utility::GetUnixTime();
  ++record.CountWatched;
  if (Utility::GetDailyUpdateTime(now) < settings.GetBenchAdCooldown()) record.CountWatched = 0;
  if (record.CountWatched != settings.GetBenchAdMaxCount()) {
    bool waits = !PlayerUserStorage::Get().IsTicketsAvailable();
    record.CoolDownEndTime = now + (waits ? settings.GetBenchAdCooldown() : -1);
  }
  int levels = LevelsForAd();
  DBHelper::AllOrNothing([&] {
    for (int i = 0; i < levels; ++i) Upgrade(false, true);
    Save();
  });
}

void Bench::ResetAdCoolDown() {
  Change().CountWatched = 0;
  Save();
}
void Bench::EnableShowingAds() {
  Change().CanShowAdButton = true;
  Save();
}

void Bench::SpawnBox() {
  size_t place = size_t(openedTables + boxes++);
  LevelHelper::Get().AddChestByTableId(int(place));
  auto& box = tables[place]->myView->SetBoxState();
  box.opening.Subscribe(this, [this] { OpenBoxes(); });
  box.opened.Subscribe(this, [this] {
    OpenBoxes();  // those that came meanwhile
    OnBoxClick();
  });
}

// All that wait open with the one that was tapped.
void Bench::OpenBoxes() {
  for (int i = openedTables; i < openedTables + boxes; ++i) {
    auto* box = tables[size_t(i)]->myView->Box();
    if (box->IsInAnim()) continue;
    box->PlayAnim();
    LevelNews::Get().benchBoxTouched.Raise(*this, i);
  }
}

// For each crate; the first has opened all places.
void Bench::OnBoxClick() {
  if (boxes > 0) {
    CheckHardPopup();
    bool isNewDish = openedTables == 0;
    OpenTables(std::exchange(boxes, 0));
    if (isNewDish) manager->AddDish(*this);
    manager->CheckWorkersEmployees();
  }
  LevelNews::Get().benchBoxOpened.Raise(*this);
}

// Gems come with the first box.
void Bench::CheckHardPopup() {
  bool mayCome = openedTables == 0 && !LevelIsInEventState::IsInEvent() &&
                 PlayerHelper::Get().LvlReached(SettingsStorage::Get().GetBenchInstallHardPopupLevel());
  if (mayCome) HardPopup::Create(Owner(), plan.gem * ModelLibrary::Get().Scale());
}

void Bench::OpenTables(int count) {
  for (; count > 0 && openedTables < int(tables.size()); --count)
    tables[size_t(openedTables++)]->myView->SetOpenedState();
}

void Bench::SetChosen(bool isChosen) {
  for (auto& mat : std::exchange(mats, {})) mat->Destroy();
  size_t used = isChosen ? size_t(std::max(1, openedTables + boxes)) : 0;
  for (size_t i = 0; i < used; ++i) mats.push_back(&manager->scene->Place("chosenMat", plan.places[i].at));
}

SpawnedBox* Bench::GetSpawnBox() const {
  return HaveBoxes() ? tables[size_t(openedTables + boxes - 1)]->myView->Box() : nullptr;
}

BenchTable* Bench::GetFreeTable() {
  for (int i = 0; i < openedTables; ++i) {
    auto& table = *tables[size_t(i)];
    if (!table.IsFree()) continue;
    table.Take();
    return &table;
  }
  return nullptr;
}

float Bench::PrepareOrder() const {
  bool isCook = benchType == InteractionType::InteractAsCook;
  return PrepareTime() / float(UpgradeManager::Get().GetTTWPowerOfBench(Id(), isCook));
}

const std::string& Bench::GetPrefabPath() const {
  auto& several = Data().productionPrefabsList;
  return several.empty() ? Data().productionPrefab : RandomHelper::AnyOf(several);
}
