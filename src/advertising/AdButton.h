// Offers something for an advertisement. The window that it stands in says what:
//
//   adButton->Init(this, [this] { HireWorker(); });
//
// The player pays with an advertisement, a ticket or the subscription, and some offers are free now and then.
#pragma once
#include <functional>
#include <optional>

#include "engine/tasks/Task.h"
#include "engine/ui/Element.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "game/boosts/AdCooldownUserStorage.h"

class AdButton : public Component {
 public:
  // Of an owner that counts by itself. All others leave the pause to the record of the button's type.
  struct Terms {
    std::string placement;                             // names the offer in reports; empty: as the type does
    int endTime = 0;                                   // of the pause
    int currentWatchCount = 0, maxWatchCount = 0;      // 0: any number
    bool showWatchCountReversed = false;               // how many were watched, not how many are left
    std::function<void()> onForceDisabledClickAction;  // given: nothing is offered, and a tap does this
  };

  // What was paid for is given even if the owner's window is closed by then: so the action first gives, then
  // shows.
  void Init(Component* owner, std::function<void()> onRewardAction, bool freeStateButton = false);
  void Init(Component* owner, std::function<void()> onRewardAction, Terms terms);
  void UpdateView();  // at once, after a change; else within a second

  bool IsFree() const;
  bool IsInitialized() const { return !owner.expired(); }
  bool clickIsUnavailable = false;

  void OnEnable() override;
  void Click();

  AdType type{};
  bool canFreeShowOnes = false;  // until the first pause begins
  Ref<Element> availableState, unavailableState, cooldownState, freeState, skipState;  // one shows
  Ref<Text> cooldown, watchCount, watchCountSkip;
  Ref<Picture> back;
  SpriteRef activeSprite, restingSprite;  // its look when a tap brings something now, and when it doesn't
  FIELDS(type, canFreeShowOnes, availableState, unavailableState, cooldownState, freeState, skipState,
         cooldown, watchCount, watchCountSkip, back, activeSprite, restingSprite)
  OPERATIONS(Click)

 private:
  AdCooldownUserData Pause() const;
  Ref<Element> ChooseState() const;
  std::string Placement() const;
  Task<> Earn();

  std::weak_ptr<Component> owner;
  std::function<void()> onRewardAction;
  bool isFree = false, isEarning = false;
  std::optional<Terms> terms;
};
