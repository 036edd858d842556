#pragma once
#include <vector>

#include "game/base/BaseDataStorage.h"

enum class EProgressEventManagerType : uint8_t { None, Local, Acceleration, Income, Card, Token };
enum class ERareType : uint8_t { Default, Simple, Rare, Epic };
enum class EProgressEventManagerCharacteristicType : uint8_t {
  None,
  IncomeCoef,
  AccelerationCoef,
  GoodProducing,
  TimeProducing,
  GlobalIncome,
};

struct ProgressEventManagerLevelConfig {
  int cardCost = 0;
  int tokenCost = 0;
  FIELDS(cardCost, tokenCost)
};

// Levels count from 1.
struct ProgressEventManagerCharacteristicConfig {
  EProgressEventManagerCharacteristicType type = EProgressEventManagerCharacteristicType::None;
  int localizationId = 0;
  std::vector<double> levelsValue;
  FIELDS(type, localizationId, levelsValue)

  EProgressEventManagerCharacteristicType Type() const { return type; }
  int LocalizationId() const { return localizationId; }
  double MaxLevelValue() const { return levelsValue.at(levelsValue.size() - 1); }
  double GetValue(int currentLevel) const { return levelsValue.at(size_t(currentLevel - 1)); }
};

// Runs a bench of a progress event, or helps all of them.
struct ProgressEventManagerConfig : BaseData {
  static constexpr TableNames kNames{"Data/Tables/ProgressEventManagerData", "progressEventManagerData"};
  EProgressEventManagerType type = EProgressEventManagerType::None;
  ERareType rareType = ERareType::Default;
  int nameLocalizationId = 0;
  int descriptionLocalizationId = 0;
  int specializationLocalizationId = 0;
  int automatedLevel = 0;  // from here on the bench can work by itself
  double automationCost = 0;
  int maxLevel = 0;
  std::vector<ProgressEventManagerLevelConfig> levels;  // what the step to the next one costs
  std::vector<ProgressEventManagerCharacteristicConfig> characteristics;
  FIELDS(id, type, rareType, nameLocalizationId, descriptionLocalizationId, specializationLocalizationId,
         automatedLevel, automationCost, maxLevel, levels, characteristics)

  const ProgressEventManagerLevelConfig& GetLevel(int level) const { return levels.at(size_t(level - 1)); }
  bool IsMaxLevel(int level) const { return level == int(levels.size()); }
  // Throws where the manager has none of that type.
  const ProgressEventManagerCharacteristicConfig& GetCharacteristic(
      EProgressEventManagerCharacteristicType type) const;
};

class ProgressEventManagerStorage : public BaseDataStorage<ProgressEventManagerConfig> {
 public:
  static ProgressEventManagerStorage& Get();

  const ProgressEventManagerConfig& GetById(int id) const { return ExistingRow(id); }
};
