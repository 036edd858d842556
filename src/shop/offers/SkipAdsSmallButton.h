// In other windows: a small link to what ends all advertisements. With tickets that is the subscription.
#pragma once
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"

class SkipAdsSmallButton : public Component {
 public:
  void OnCreate() override;
  void OnClick();

  FIELDS(_background, _ticketsText, _noAdsText, _adSkip, _tickets)
  OPERATIONS(OnClick)

 private:
  void SetEnableState();

  Ref<Picture> _background;
  Ref<Text> _ticketsText, _noAdsText;
  SpriteRef _adSkip, _tickets;
  bool _isTickets = false;
};
