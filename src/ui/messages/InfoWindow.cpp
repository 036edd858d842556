#include "ui/messages/InfoWindow.h"

#include "game/texts/ColorStorage.h"
#include "game/texts/InfoStorage.h"
#include "game/texts/Localization.h"
#include "modules/content_management/LocalContentTools.h"

COMPONENT(InfoWindow)

Task<> InfoWindow::ShowAsync(InfoWindowArguments arguments, WindowPriority priority) {
  if (!InfoStorage::Get().GetObjectByID(arguments.infoId)) co_return;  // there is nothing to tell
  co_await Open(priority, [&](auto& window) { window.arguments = std::move(arguments); });
}

void InfoWindow::PreInit() {
  GameWindow::PreInit();
  auto& row = *InfoStorage::Get().GetObjectByID(arguments.infoId);
  auto& iconKey = arguments.iconOverride.empty() ? row.icon : arguments.iconOverride;
  _icon->SetSprite(arguments.iconOverrideSprite ? arguments.iconOverrideSprite
                                                : LocalContentTools::Get().GetSpriteSync(this, iconKey));
  auto tell = [&](int override, int usual) {
    return Utility::Translate(override ? override : usual, {arguments.text1, arguments.text2});
  };
  _name->SetText(tell(arguments.nameOverride, row.nameId));
  _description->SetText(tell(arguments.descriptionOverride, row.descriptionId));
  _categoryName->SetText(Utility::Translate(row.categoryId));
  _categoryBackground->tint = ColorStorage::Get().GetColorById(row.categoryColorId);
}
