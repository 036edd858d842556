#include "equipment/clothes/PlayerWearBonusesInfo.h"

#include <fmt/format.h>

#include "engine/ui/Templates.h"
#include "equipment/clothes/WearController.h"

COMPONENT(PlayerWearBonusesInfo)

// What does the same and opens at the same grade is one bonus.
static std::vector<std::pair<int, EquipmentBonusData>> JoinedBonuses() {
  std::vector<std::pair<int, EquipmentBonusData>> joined;
  for (auto& [grade, bonuses] : WearController::GetPLayerBonuses()) {
    for (auto* bonus : bonuses) {
      auto alike = std::ranges::find_if(
          joined, [&](auto& other) { return other.first == grade && other.second.type == bonus->type; });
      if (alike == joined.end()) {
        joined.emplace_back(grade, bonus->Clone());
      } else {
        alike->second.value += bonus->value;
      }
    }
  }
  return joined;
}

void PlayerWearBonusesInfo::PreInit() {
  constexpr size_t bigCount = 6;
  GameWindow::PreInit();
  auto bonuses = JoinedBonuses();
  bool areMany = bonuses.size() > bigCount;
  parentForBigCountGO->SetActive(areMany);
  parentForSmallCountGO->SetActive(!areMany && !bonuses.empty());
  defaultText->SetActive(bonuses.empty());
  int percent = EquipmentHelper::GetWornRevenue();
  revenue->SetText(percent > 0 ? fmt::format("<color=#2C8130>+{}%</color>", percent)
                               : "<color=#848484>+0%</color>");
  for (auto& [grade, bonus] : bonuses) {
    auto& parent = areMany ? *parentForBigCount : *parentForSmallCount;
    if (auto* row = Templates::Get().Create<WearBonusRow>(rowTemplate, parent)) row->Init(bonus, grade);
  }
}
