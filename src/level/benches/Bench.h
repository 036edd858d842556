// A kind of dish and the row of places where it is cooked. The player installs it and raises its level: that
// makes its dishes dearer and brings further places.
#pragma once
#include "game/benches/BenchStorage.h"
#include "game/benches/BenchUserStorage.h"
#include "level/InteractionType.h"
#include "level/LevelScene.h"

class BenchTable;
class Manager;
class SpawnedBox;

class Bench : public Component {
 public:
  Event<int> OnLevelChanged;

  LevelPlan::Bench plan;
  std::vector<Ref<BenchTable>> tables;
  InteractionType benchType = InteractionType::InteractAsCook;  // what somebody must be able to do here

  void Place(const LevelPlan::Bench& plan, LevelScene& scene);  // all places closed
  virtual void Init(Manager& manager, int index);               // as the player left it

  int Id() const { return plan.id; }
  const BenchData& Data() const;
  std::string Name() const;
  int MyIndex() const { return myIndex; }  // among the level's, by price
  int CookingAnimationId() const;
  int TrayAnimationId() const { return plan.tray; }

  int Lvl() const { return Record().Level; }
  bool isOpened() const { return Lvl() > 0; }
  double Revenue() const { return Record().Revenue; }  // of a dish, before all that multiplies it
  double DishRevenue() const;                          // with what the restaurant's upgrades add
  double NextDishRevenue() const;                      // the same, one level higher
  double InstallPrice() const { return Data().installPrice; }
  double GetUpgradePriceWithBonuses() const;  // what the player pays
  bool CanUpgrade() const;                    // or install it: the player can pay
  virtual void Install(bool fromSave = false);
  virtual void Upgrade(bool fromSave = false, bool isAdUpgrade = false);
  void Clear();  // forgets what the player built

  // Several levels in return for an advertisement, so often a day.
  const BenchUserData& AdRecord() const { return Record(); }
  bool CanUpgradeForAd() const;
  int LevelsForAd() const;  // that it brings now
  void UpgradeForAd();      // it was watched
  void ResetAdCoolDown();
  void EnableShowingAds();

  // A new place comes in a crate. A tap on one opens all that wait.
  virtual void SpawnBox();
  virtual void OnBoxClick();
  bool HaveBoxes() const { return boxes > 0; }
  SpawnedBox* GetSpawnBox() const;  // the last that waits

  void SetChosen(bool isChosen);  // a bright mat lies under it
  bool IsChosen() const { return !mats.empty(); }

  int countOfOpenedTables() const { return openedTables; }
  BenchTable* GetFreeTable();  // and takes it; null when all are busy
  virtual bool isAutoBench() const { return Data().isAutoBench; }
  virtual float PrepareTime() const { return Data().baseTTW; }
  float PrepareOrder() const;  // the same with the level's upgrades
  const std::string& GetPrefabPath() const;
  const std::string& GetSpritePath() const { return Data().icon; }

 protected:
  virtual bool UseEquipmentBonus() const { return true; }
  virtual double GetBaseRevenue() const { return Data().baseRevenue; }
  void RecalculateRevenue();
  virtual double RevenueAt(int level) const;  // the present one, just reached, or one step above it
  void RecalculateUpgradePrice();
  const BenchUserData& Record() const;  // a blank one until the player installs it
  BenchUserData& Change();              // what was changed is kept from Save on
  void Save() { BenchUserStorage::Get().UpdateItem(Change()); }

 private:
  void SetLevel(int level);
  void BeginAtFirstLevel();
  void RaiseLevel();
  void OpenTables(int count);
  void OpenBoxes();
  void GiveBonuses();
  void CheckHardPopup();

  Ref<Manager> manager;
  std::vector<Ref<SceneObject>> mats;
  int myIndex = 0;
  int openedTables = 0, boxes = 0;  // in the order of the tables: open ones, crates, closed ones
};
