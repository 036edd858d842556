#include "advertising/AdTicketIconSwapper.h"

#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"

COMPONENT(AdTicketIconSwapper)

void AdTicketIconSwapper::OnFrame() {
  auto& player = PlayerUserStorage::Get();
  const bool isSkipped = player.IsAdSkipped() && adSkipSprite;
  img->SetSprite(PlayerHelper::Get().TicketsProperty().Get().count > 0 ? ticketSprite
                 : isSkipped                                           ? adSkipSprite
                                                                       : adSprite);
}
