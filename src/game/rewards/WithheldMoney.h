// Money that was won and is still to be seen: until its owner lets it go, the HUD's balances don't show it.
#pragma once
#include <map>
#include <vector>

#include "game/prizes/Rewards.h"

struct ShopKitElement;

class WithheldMoney {
 public:
  WithheldMoney() = default;
  WithheldMoney(const WithheldMoney&) = delete;
  ~WithheldMoney();

  void Add(const std::vector<RewardRef>& rewards);
  void Add(CurrencyType type, double count);
  void Add(const ShopKitElement& element);  // if it is money
  void Release();
  void FlyToHud(Vector2 from);  // the balances grow as it lands

  // For the flight itself: from what the HUD shows of a balance, the level's or the player's.
  static void Withhold(CurrencyType type, double count);
  static void Return(CurrencyType type, double count);

 private:
  std::map<CurrencyType, double> amounts;
};
