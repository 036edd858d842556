#pragma once
#include "app/InformationWindows.h"
#include "game/relics/RelicWindows.h"
#include "game/relics/Relics.h"

// What the rest of the game asks of relics and uniforms.
struct ShowRelics : RelicWindows, RelicCards, SkinInformation {
  void ResetRelicWindowOpenedTime() override;
  bool IsRelicWindowOpen() override;
  void UpdateView() override;
  bool IsStaffSkinsTabOpen() override;

  void ShowWithOpenedRelic(const RelicData& relic) override;
  void ShowSkin(int skinId) override;
};
