#pragma once
#include <string>

#include "engine/content/Sprite.h"
#include "engine/tasks/Task.h"
#include "game/base/BaseDataStorage.h"
#include "game/base/Currency.h"

// How a currency looks. Its id is its CurrencyType.
struct CurrencyData : BaseData {
  static constexpr TableNames kNames{"Data/Tables/CurrencyInfo", "currencyStorage"};
  int name = 0;
  std::string image;
  std::string rewardImage;
  std::string prefab;  // lies on a table as a tip
  int backgroundColor = 0;
  int backgroundCageColor = 0;
  FIELDS(id, name, image, rewardImage, prefab, backgroundColor, backgroundCageColor)
};

// An event can give its token a look of its own. All lookups throw std::out_of_range for a currency without a
// row.
class CurrencyStorage : public BaseDataStorage<CurrencyData> {
 public:
  static CurrencyStorage& Get();

  SpriteRef GetSpriteByType(CurrencyType type) const;
  Task<SpriteRef> GetSpriteByTypeAsync(CurrencyType type) const;
  const std::string& GetSpritePathByID(CurrencyType type) const;
  SpriteRef GetRewardSpriteByID(CurrencyType type) const;
  const std::string& GetTipsPrefabByID(CurrencyType type) const;  // the template's key
  int GetBackgroundColorById(CurrencyType type) const;
  int GetBackgroundCageColorById(CurrencyType type) const;

 private:
  const CurrencyData& Row(CurrencyType type) const { return ExistingRow(int(type)); }
  const std::string& SpriteKey(CurrencyType type) const;
};
