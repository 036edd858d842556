// All that shows a manager of a progress event: his row, his pictures, and the colours of how rare he is.
#pragma once
#include "game/rewards/SOStorages.h"

struct ManagerLook {
  const ProgressEventManagerConfig& row;
  const ProgressEventManagerViewVo& view;
  const ProgressEventManagerRareVo& rarity;

  explicit ManagerLook(int id)
      : row(ProgressEventManagerStorage::Get().GetById(id)),
        view(*SOStorages::Get()->progressEventManagerViewStorage.GetById(id)),
        rarity(*SOStorages::Get()->progressEventManagerViewStorage.GetColorByRare(row.rareType)) {}
};
