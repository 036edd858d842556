// When a progress event is over, what is left of its tokens becomes gems.
#pragma once
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "game/base/Currency.h"
#include "ui/GameWindow.h"

class TokenToHardExchangeWindow : public GameWindow<TokenToHardExchangeWindow> {
 public:
  // The gems are the player's already; the HUD counts them when they have landed there. Then comes what else
  // there is to see.
  static Task<> ShowAsync(Currency eventTokens, double hard, std::function<void()> onLanded,
                          WindowPriority priority);

  void Hide() override;  // the gems are seen to arrive

  FIELDS(tokenImage, hardImage, tokenCountText, hardCountText)
  OPERATIONS(OnConvertClick)

 private:
  void PreInit() override;
  void OnConvertClick() { Hide(); }

  Ref<Picture> tokenImage;
  Ref<Element> hardImage;
  Ref<Text> tokenCountText, hardCountText;
  Currency _eventTokensCount;
  double _reservedHardCount = 0;
  std::function<void()> onLanded;
};
