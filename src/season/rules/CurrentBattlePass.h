#pragma once
#include "engine/base/Event.h"
#include "engine/container/Container.h"
#include "modules/data_management/IStoragesContainer.h"
#include "modules/data_management/IStoragesHandler.h"
#include "season/rules/BattlePassScheduleStorage.h"
#include "season/rules/BattlePassStorage.h"
#include "season/rules/BattlePassUserStorage.h"

// The season that the player is in, from its first day until it is paid out: his record of it, its pass, and
// the news of both.
class CurrentBattlePass : public DataManagement::IStoragesHandler {
 public:
  explicit CurrentBattlePass(Lazy<DataManagement::IStoragesContainer> storages) : storages(storages) {}
  void OnStoragesPreInitComplete() override { records = storages->Get<BattlePassUserStorage>(); }
  void OnStoragesInitComplete() override {}

  // With the pass's id
  Event<int> OnBattlePassStarted, OnBattlePassNewDay, OnBattlePassFinished;
  Event<> OnTracksOffered;               // they can be bought from now on, or once more
  Event<> OnVisibleCurrentPointChanged;  // points came, and levels perhaps
  Event<BattlePassTrack, int> OnRewardClaimed;
  Event<BattlePassTrack> OnTrackPurchased;

  bool IsActive() const { return Record() && Config(); }
  // These two are null while there is no season.
  DataManagement::Row<BattlePassUserData> Record() const;
  DataManagement::Row<BattlePassData> Config() const;
  bool IsCurrentLevelMax() const { return Record()->currentLevel >= Config()->LastLevel(); }
  RewardRef GetReward(BattlePassTrack track, int level) const;  // that the player gets there
  void Save() { records->Update(Record()); }

  BattlePassUserStorage& Records() { return *records; }
  BattlePassStorage& Passes() const { return *storages->Get<BattlePassStorage>(); }
  BattlePassScheduleStorage& Schedule() const { return *storages->Get<BattlePassScheduleStorage>(); }

 private:
  Lazy<DataManagement::IStoragesContainer> storages;
  BattlePassUserStorage* records = nullptr;  // none before they are loaded
};
