#pragma once
#include <string>

#include "game/base/BaseDataStorage.h"
#include "game/prizes/Rewards.h"

// Fills with tokens while the player plays; once it holds enough, a shop slot sells its contents.
struct MoneyBoxData : BaseData {
  static constexpr TableNames kNames{"Data/Tables/MoneyBoxData", "moneyBoxStorage"};
  int tokenId = 0;
  int level = 0;
  int nextLevelId = 0;
  int slotId = 0;
  int minimalTokenCount = 0;
  int maximumTokenCount = 0;
  std::string firstTutorialImage;
  std::string secondTutorialImage;
  std::string thirdTutorialImage;
  Rewards rewards;
  FIELDS(id, tokenId, level, nextLevelId, slotId, minimalTokenCount, maximumTokenCount, firstTutorialImage,
         secondTutorialImage, thirdTutorialImage, rewards)
};

class MoneyBoxStorage : public BaseDataStorage<MoneyBoxData> {
 public:
  static MoneyBoxStorage& Get();
  MoneyBoxStorage();

  const MoneyBoxData* GetDataByLevel(int level) const;
  const MoneyBoxData& GetDataByLevelOrMax(int level) const;

 private:
  MoneyBoxData minLevel;  // where there is no better one
};
