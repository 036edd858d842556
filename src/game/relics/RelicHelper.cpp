#include "game/relics/RelicHelper.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/player/StatHelper.h"
#include "game/relics/RelicUserStorage.h"
#include "game/relics/RelicWindows.h"
#include "game/texts/Localization.h"

namespace RelicHelper {

namespace {

double ValueAt(const RelicData& relic, int level) { return relic.baseValue + relic.addValue * (level - 1); }

std::string TextOf(const RelicData& relic, double value) {
  switch (relic.type) {
    case RelicType::TipsValue:  // a multiplier
      return NumberText((value - 1) * 100, 2) + "%";
    case RelicType::AFKTimeUpgrade:
      return Utility::GetLocalizeTime(int(value));
    default:
      return NumberText(value, 2) + GetDelimiter(relic.type);
  }
}

bool IsGated(const RelicData& relic) {
  if (PlayerUserStorage::Get().RelicsAreAlternative()) return false;
  auto* previous = GetPrevRelicData(relic);
  return previous && GetLevel(*previous) == 0;
}

}  // namespace

std::vector<const RelicData*> GetInOrder() {
  std::vector<const RelicData*> relics;
  for (auto& relic : RelicStorage::Get().All()) {
    relics.push_back(&relic);
    RelicUserStorage::Get().GetDataOrCreateNew(relic.id, true);
  }
  std::ranges::sort(relics, {}, [](auto* relic) { return std::pair(relic->sort, relic->id); });
  return relics;
}

int GetLevel(const RelicData& relic) {
  auto* record = RelicUserStorage::Get().GetDataOrCreateNew(relic.id, false);
  return record ? record->Lvl : 0;
}

double GetValue(RelicType relicType) {
  auto* relic = RelicStorage::Get().GetRelicByType(relicType);
  int level = relic ? GetLevel(*relic) : 0;
  return level == 0 ? -1 : ValueAt(*relic, level);
}

std::string GetRelicValueText(const RelicData& relic) {
  constexpr double kNoMultiplier = 1, kNothing = 0;
  if (int level = GetLevel(relic)) return TextOf(relic, ValueAt(relic, level));
  return TextOf(relic, relic.type == RelicType::TipsValue ? kNoMultiplier : kNothing);
}

std::string GetRelicValueTextWithNextLevel(const RelicData& relic) {
  int level = GetLevel(relic);
  auto coloured = [](const std::string& text) { return "<color=#467B32>" + text + "</color>"; };
  if (level == relic.maxLvl) return coloured(GetRelicValueText(relic));
  auto next = coloured(TextOf(relic, ValueAt(relic, level + 1)));
  return level == 0 ? next : GetRelicValueText(relic) + " > " + next;
}

const char* GetDelimiter(RelicType relicType) {
  switch (relicType) {
    case RelicType::TipsChance:
    case RelicType::HardBannerChance:
      return "%";
    case RelicType::AFKTimeUpgrade:
      return "";
    default:
      return "X";
  }
}

const RelicData* GetPrevRelicData(const RelicData& relic) {
  const RelicData* previous = nullptr;
  for (auto& other : RelicStorage::Get().All()) {
    if (other.sort < relic.sort) previous = &other;
  }
  return previous;
}

double GetCurrentRelicPrice(const RelicData& relic) { return IsGated(relic) ? -1 : GetLevelPrice(relic); }

bool CanUpgrade(const RelicData& relic) {
  auto* record = RelicUserStorage::Get().GetDataOrCreateNew(relic.id, false);
  return record && record->Lvl < relic.maxLvl && !IsGated(relic);
}

bool CanBuyUpgrade(const RelicData& relic) {
  return CanUpgrade(relic) && PlayerHelper::Get().CanBuy(CurrencyType::Hard, GetCurrentRelicPrice(relic));
}

bool CanBuyAnyUpgrade() {
  return std::ranges::any_of(GetInOrder(), [](auto* relic) { return CanBuyUpgrade(*relic); });
}

void Upgrade(const RelicData& relic) {
  auto& records = RelicUserStorage::Get();
  auto& record = *records.GetDataOrCreateNew(relic.id, true);
  ++record.Lvl;
  records.UpdateItem(record);
  if (record.Lvl == 1) RelicWindows::Get().UpdateView();
}

double GetLevelPrice(const RelicData& relic) {
  int level = GetLevel(relic);
  return level == 0 ? relic.unlockPrice : relic.upgradePrice + relic.risingUpgradePrice * level;
}

bool TryBuyLevel(const RelicData& relic) {
  int level = GetLevel(relic);
  double price = GetLevelPrice(relic);
  bool isPaid = false;
  if (level >= relic.maxLvl) return false;
  DBHelper::AllOrNothing([&] {
    isPaid = PlayerHelper::Get().TryBuy(CurrencyType::Hard, price);
    if (isPaid) Upgrade(relic);
  });
  if (!isPaid) return false;
  if (level == 0) {
    StatHelper::SendBuyForHardStat("buyRelic", relic.id, price);
  } else {
    StatHelper::SendBuyForHardStat("upgradeRelic", relic.id, price, "upgradeLevel",
                                   std::to_string(level + 1));
  }
  return true;
}

}  // namespace RelicHelper
