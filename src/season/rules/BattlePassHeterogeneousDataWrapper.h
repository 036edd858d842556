#pragma once
#include "modules/data_management/HeterogeneousUserDataWrapper.h"

struct BattlePassHeterogeneousData {
  static constexpr const char* kFullName =
      "Vyr.Sources.Scripts.BattlePassModule.Data.Storages.BattlePassHeterogeneousData";
  bool AnyBattlePassWasActive = false;
  FIELDS(AnyBattlePassWasActive)
};

class IBattlePassHeterogeneousData {
 public:
  virtual ~IBattlePassHeterogeneousData() = default;
  virtual bool AnyBattlePassWasActive() const = 0;  // ever, for this player
  virtual void SetAnyBattlePassWasActive(bool value) = 0;
};

class BattlePassHeterogeneousDataWrapper final
    : public DataManagement::HeterogeneousUserDataWrapper<BattlePassHeterogeneousData>,
      public IBattlePassHeterogeneousData {
 public:
  using HeterogeneousUserDataWrapper::HeterogeneousUserDataWrapper;

  bool AnyBattlePassWasActive() const override { return Data.AnyBattlePassWasActive; }
  void SetAnyBattlePassWasActive(bool value) override {
    Data.AnyBattlePassWasActive = value;
    Save();
  }
};
