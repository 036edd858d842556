#pragma once
#include "game/base/BaseUserDataStorage.h"

// An override of game tables that was accepted from the remote configuration.
struct ValidatorUserData : BaseUserData {
  static constexpr RecordNames kNames{"ValidatorUserData", "validatorUserStorage"};
  std::string name;  // its key there
  std::string json;
  FIELDS(id, name, json)
};

// Found by name; ids only number them.
class ValidatorUserStorage : public BaseUserDataStorage<ValidatorUserData> {
 public:
  static ValidatorUserStorage& Get();

  void InitItems() override;
  ValidatorUserData* GetDataOrCreateNew(int, bool) override { return nullptr; }
  ValidatorUserData& GetDataOrCreateNew(const std::string& name);
  int GetIndex() const;                                                // the next free id
  void RemoveExtraItems(const std::vector<std::string>& activeNames);  // and numbers the others anew
  std::vector<ValidatorUserData*> GetActiveDatas();
};
