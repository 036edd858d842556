// Shows how much of a currency the player has, without what still flies there. A tap leads to where there is
// more.
#pragma once
#include <algorithm>

#include "engine/base/Run.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "game/base/Currency.h"

class CurrencyWidget : public Component {
 public:
  void Init();
  void InitRewardCount(double rewardCount, CurrencyType type);  // of a prize, in place of the balance
  Vector2 GetIconPosition() const;                              // on the canvas
  float GetIconSize() const { return ElementOf(*icon).Size().x; }

  // The part of the income's multiplier that still flies to the HUD.
  static float& MultiplierWithhold() { return Run::Get<Withheld>().multiplier; }
  static void ClearWithhold() { MultiplierWithhold() = 0; }
  static void RemoveWithhold(float multiplier) {  // a new level has forgotten it
    MultiplierWithhold() = std::max(0.f, MultiplierWithhold() - multiplier);
  }

  void Click();

  CurrencyType _type = CurrencyType::Soft;
  Ref<Text> count;
  Ref<Picture> icon;
  Ref<Text> boost;  // what the running boosts make of the income, beside coins
  bool showsBoost = true;
  FIELDS(_type, count, icon, boost, showsBoost)
  OPERATIONS(Click)

 private:
  struct Withheld {
    float multiplier = 0;
  };
  void FollowBalance();
  void UpdateCurrency();
  Routine<> ShowBoost();

  bool isFollowing = false;
  RoutineHandle showingBoost;
};
