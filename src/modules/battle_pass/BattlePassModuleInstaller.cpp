#include "engine/base/Log.h"
#include "modules/ModuleInstaller.h"
#include "modules/battle_pass/BattlePassHeterogeneousDataWrapper.h"
#include "modules/battle_pass/IBattlePassTools.h"

// Stands in until the battle pass is built: there is never a season.
struct BattlePassTools : IBattlePassTools {
  explicit BattlePassTools(IBattlePassHeterogeneousData& data) : data(data) {}

  Task<> ShowBattlePassWindow(bool) override {
    NotThere();
    return CompletedTask();
  }
  void AddPoints(int, const std::string&) override { NotThere(); }
  bool AnyBattlePassWasActive() override { return data.AnyBattlePassWasActive(); }
  bool IsAnyBattlePassActive() override { return false; }
  bool TryGetCurrentBattlePassTokenIcon(std::string& iconName) override {
    iconName.clear();
    return false;
  }
  void PurchaseNormalTrack() override { NotThere(); }
  void PurchaseEliteTrack() override { NotThere(); }
  int GetPointsCountForBenchUpgrade() override { return 0; }
  int GetPointsCountForUpgrade() override { return 0; }
  int GetTimeToNextBattlePass() override { return -1; }
  int GetTimeCurrentBattlePassFinish() override { return -1; }
  int GetCurrentBattlePassId() override { return 0; }
  bool CanAddPoints() override { return false; }
  bool IsBattlePassButtonAvailable() override { return false; }

 private:
  IBattlePassHeterogeneousData& data;
  static void NotThere() { Log::Warning("[BattlePassTools] There is no battle pass yet"); }
};

struct BattlePassModuleInstaller : ModuleInstaller {
  void InstallExternalBindings(Container& container) override {
    container.BindOnlyInterfaces<BattlePassTools, IBattlePassTools>();
  }
};
const ModuleInjectAttribute<BattlePassModuleInstaller> kModule(Module::BattlePass);
