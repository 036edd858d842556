#include "advertising/AdTicketIconSwapper.h"

#include "data/player/PlayerHelper.h"
#include "data/player/PlayerUserStorage.h"

COMPONENT(AdTicketIconSwapper)

void AdTicketIconSwapper::OnFrame() {
  auto& player = PlayerUserStorage::Get();
  const bool isSkipped = player.IsAdSkipped() && adSkipSprite;
  img->SetSprite(PlayerHelper::Get().TicketsProperty().Get().count > 0 ? ticketSprite
                 : isSkipped                                           ? adSkipSprite
                                                                       : adSprite);
}
