#pragma once
#include <string>

#include "data/base/BaseDataStorage.h"
#include "engine/content/Sprite.h"
#include "engine/tasks/Task.h"

// How a currency looks. Its id is its CurrencyType.
struct CurrencyData : BaseData {
  int name = 0;
  std::string image;
  std::string rewardImage;
  std::string prefab;  // lies on a table as a tip
  int backgroundColor = 0;
  int backgroundCageColor = 0;
  FIELDS(id, name, image, rewardImage, prefab, backgroundColor, backgroundCageColor)
};

// An event can give its token a look of its own. All lookups throw std::out_of_range for an unknown id.
class CurrencyStorage : public BaseDataStorage<CurrencyData> {
 public:
  static CurrencyStorage& Get() { return Run::Get<CurrencyStorage>(); }

  SpriteRef GetSpriteByType(int id) const;
  Task<SpriteRef> GetSpriteByTypeAsync(int id) const;
  const std::string& GetSpritePathByID(int id) const;
  SpriteRef GetRewardSpriteByID(int id) const;
  const std::string& GetTipsPrefabByID(int id) const;  // the template's key
  int GetBackgroundColorById(int id) const;
  int GetBackgroundCageColorById(int id) const;

 private:
  const CurrencyData& Row(int id) const;
};
