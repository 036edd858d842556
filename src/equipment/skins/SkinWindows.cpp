#include "equipment/skins/SkinWindows.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "game/texts/Localization.h"

COMPONENT(SkinReceivedWindow)
COMPONENT(SkinInfoWindow)

static const StaffSkinData* FindSkin(int id) {
  auto* skin = StaffSkinsStorage::Get().GetObjectByID(id);
  if (!skin) Log::Error("Skin with id {} wasn't found", id);
  return skin;
}

Task<> SkinReceivedWindow::ShowAsync(int skinId, WindowPriority priority) {
  auto* skin = FindSkin(skinId);
  if (skin) co_await Open(priority, [&](auto& window) { window._skinData = skin; });
}

void SkinReceivedWindow::PreInit() {
  constexpr int RECEIVED_LOCAL = 1201;
  GameWindow::PreInit();
  _skinIcon->SetSprite(_skinData->icon);
  _receivedText->SetText(Utility::Translate(RECEIVED_LOCAL, {Utility::Translate(_skinData->nameId)}));
}

Task<> SkinInfoWindow::ShowAsync(int skinId, WindowPriority priority) {
  auto* skin = FindSkin(skinId);
  if (skin) co_await Open(priority, [&](auto& window) { window._skinData = skin; });
}

void SkinInfoWindow::PreInit() {
  GameWindow::PreInit();
  iconImage->SetSprite(_skinData->icon);
  nameText->SetText(Utility::Translate(_skinData->nameId));
  descriptionText->SetText(Utility::Translate(_skinData->descriptionId));
  bonusText->SetText(fmt::format("+{}%", _skinData->bonus));
}
