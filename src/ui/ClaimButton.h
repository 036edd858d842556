// Takes a prize, for nothing or for what the player has saved. Closed, it can say why at a tap.
#pragma once
#include <functional>

#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "game/base/Currency.h"

class ClaimButton : public Component {
 public:
  void Init(std::function<void()> onClicked);
  void InitWithCount(std::function<void()> onClicked, int neededCount);
  // Pays first. Who has too little is led to where there is more, and the prize waits.
  void InitWithTokens(std::function<void()> onClicked, CurrencyType type, int neededCount);

  void SetInactiveState(bool withLockIcon, bool showAsActive);  // until one of the above
  void SetOnInactiveClick(std::function<void()> action) { _onClickedWhenNotInteractive = std::move(action); }
  void Click();

  Ref<Text> _claimText, _tokenCount;
  Ref<Element> _tokenGroup, _lockIconGroup;
  Ref<Picture> _background;
  SpriteRef activeSprite, paidSprite, inactiveSprite;  // its look when it is free, costs something, is closed
  FIELDS(_claimText, _tokenCount, _tokenGroup, _lockIconGroup, _background, activeSprite, paidSprite,
         inactiveSprite)
  OPERATIONS(Click)

 private:
  void Reset(std::function<void()> onClicked, const std::string& count, const SpriteRef& look);

  std::function<void()> _onClicked, _onClickedWhenNotInteractive;
  bool _isInteractable = true;
};
