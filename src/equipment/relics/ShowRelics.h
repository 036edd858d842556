#pragma once
#include "app/InformationWindows.h"
#include "game/relics/RelicWindows.h"

// What the rest of the game asks of relics and uniforms.
struct ShowRelics : RelicWindows, SkinInformation {
  void ResetRelicWindowOpenedTime() override;
  bool IsRelicWindowOpen() override;
  void UpdateView() override;
  bool IsStaffSkinsTabOpen() override;
  void ShowSkin(int skinId) override;
};
