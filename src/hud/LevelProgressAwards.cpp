#include "hud/LevelProgressAwards.h"

#include "engine/base/Lists.h"
#include "engine/content/Content.h"
#include "engine/ui/CentreOf.h"
#include "engine/ui/Templates.h"
#include "game/chests/ChestsOfHud.h"
#include "game/level/LevelHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/restaurants/RunningLevel.h"
#include "game/rewards/Prizes.h"
#include "hud/HUD.h"
#include "level/LevelController.h"
#include "storage/DBHelper.h"

COMPONENT(LevelProgressAwards)

static std::vector<int>& Received() {
  return PlayerUserStorage::Get().GetData().currentReceivedLevelProgressAwards;
}
static void SaveReceived() { PlayerUserStorage::Get().UpdateItem(PlayerUserStorage::Get().GetData()); }

void LevelProgressAwards::OnCreate() {
  LevelController::Get().OnNextLevel.Subscribe(this, [] { NextLevel(); });
}

void LevelProgressAwards::NextLevel() {
  Received().clear();
  SaveReceived();
}

void LevelProgressAwards::SetAwards() {
  _awardsContainer->DestroyChildren();
  _currentAwards.clear();
  auto* level = LevelIsInEventState::IsInEvent() ? nullptr : LevelHelper::Get().GetCurrentLevel();
  if (!level) return;
  for (int id : level->levelProgressAwards) {
    auto* row = LevelProgressAwardsStorage::Get().GetObjectByID(id);
    auto* award =
        row ? Templates::Get().Create<LevelProgressAward>(_awardTemplate, *_awardsContainer) : nullptr;
    if (!award) continue;
    auto& layout = ElementOf(*award).ChangeLayout();
    layout.isAnchored = true;
    layout.at = {float(row->rewardPercent) / 100, .5f};
    award->Init(*row);
    if (Contains(Received(), id)) {
      award->SetCompleteState();
    } else {
      _currentAwards.push_back(award);
    }
  }
}

void LevelProgressAwards::CheckAward(float progress) {
  auto isReached = [&](auto& award) { return progress * 100 >= float(award->AwardData()->rewardPercent); };
  while (!_currentAwards.empty() && isReached(_currentAwards.front())) {
    auto award = _currentAwards.front();
    _currentAwards.erase(_currentAwards.begin());
    award->SetDisabledState();
    Reward(*award);
  }
}

void LevelProgressAwards::Reward(LevelProgressAward& award) {
  auto& row = *award.AwardData();
  DBHelper::AllOrNothing([&] {
    Prizes::Grant({.rewardType = row.rewardType, .count = row.count, .rewardId = row.rewardId},
                  {.placement = "levelProgress",
                   .gems = "level_progress",
                   .kinds = {KitElementType::Chest, KitElementType::Hard, KitElementType::EventToken},
                   .replacesChests = false});
    Received().push_back(row.id);
    SaveReceived();
  });
  auto landed = [award = Ref(&award)] {
    if (award) award->SetCompleted();
  };
  auto& hud = *HUD::Get();
  if (row.rewardType == KitElementType::Chest) {
    ChestsOfHud::Get().WithholdChest(row.rewardId, row.count);
    auto landAmongOthers = [landed, id = row.rewardId, count = row.count] {
      ChestsOfHud::Get().AddChestAfterWithhold(id, count);
      landed();
    };
    hud.CreateCurrencyTakeAnimation(award.IconPosition(), CentreOf(*HUDView::Get()->chestWidget), row.count,
                                    Content::Get().Load<Sprite>(row.icon), landAmongOthers);
  } else if (row.rewardType == KitElementType::Hard) {
    hud.CreateCurrencyTakeAnimation(award.IconPosition(), row.count, CurrencyType::Hard, landed, true);
  } else if (row.rewardType == KitElementType::EventToken) {
    hud.CreateCurrencyTakeAnimation(award.IconPosition(), row.count, CurrencyType::EventToken, landed, true);
  }
}
