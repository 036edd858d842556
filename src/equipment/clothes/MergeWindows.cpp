#include "equipment/clothes/MergeWindows.h"

#include <fmt/format.h>

#include "equipment/clothes/ClothesExchange.h"
#include "game/texts/Localization.h"
#include "sound/SoundsManager.h"

COMPONENT(MergeSplashWindow)
COMPONENT(MergeInfoWindow)

using namespace EquipmentHelper;
using Utility::Translate;

Task<> MergeSplashWindow::ShowAsync(Item result, std::vector<Item> used, WindowPriority priority) {
  constexpr float kCooldown = 2;
  if (IsOpenOrLoading()) co_return;
  SoundsManager::Get().PlayWithCooldownUI(AudioClips::CLOTHES_SACCESSFUL_MERGE, kCooldown);
  co_await Open(priority, [&](auto& window) {
    window._result = result;
    window._used = std::move(used);
  });
}

void MergeSplashWindow::PreInit() {
  GameWindow::PreInit();
  result->Init(&_result);
  for (size_t i = 0; i < used.size(); ++i) {
    used[i]->Owner().SetActive(i < _used.size());
    if (i < _used.size()) used[i]->Init(&_used[i]);
  }
  bool opensBonus = GetNextGradeBonus(_result.id, _result.grade - 1);
  newBonus->SetActive(opensBonus);
  if (opensBonus) wearBonus->Init(_result.id, _result.grade - 1);
  auto* grade = EquipmentGradeStorage::Get().GetObjectByID(_result.grade);
  gradeName->SetText(Translate(grade ? grade->name : 0));
  gradeImage->tint = GetEquipmentOutlineColor(_result.grade);
  int level = ClothesExchange::HasExperience() ? _result.lvl : 1;
  revenue->SetText(fmt::format("+{}%", GetRevenue(level, _result.grade)));
  wearName->SetText(Translate(GetClotheName(_result.id)));
}
