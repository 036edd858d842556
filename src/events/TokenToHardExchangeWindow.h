// When a progress event is over, what is left of its tokens becomes gems.
#pragma once
#include "engine/base/Upward.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "game/base/Currency.h"
#include "ui/GameWindow.h"

struct EventResults : Upward<EventResults> {
  virtual void TryOpenSecondResultWindow() {}  // the presents of the last stage
};

class TokenToHardExchangeWindow : public GameWindow<TokenToHardExchangeWindow> {
 public:
  // The gems are the player's when this call returns, whenever the window may get its turn. Whoever calls
  // takes the tokens.
  static Task<> ShowAsync(Currency eventTokens, WindowPriority priority);
  static double HardFor(const Currency& eventTokens);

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
};
