// The money box fills with tokens as the player upgrades the level. Bought, it pays its tokens as gems. The
// table decides its kind: one box for ever, or a row of them with a present on each level.
#pragma once
#include <functional>

#include "engine/base/Event.h"
#include "engine/base/Run.h"
#include "game/shop/MoneyBoxStorage.h"
#include "game/shop/MoneyBoxes.h"
#include "ui/BaseWindow.h"

struct MoneyBoxUserData;
struct ShopSlotData;
struct TokenUserData;

struct MoneyBoxRewardInfo {
  int level = 0;
  const Rewards* rewards = nullptr;
};

enum class MoneyBoxState { NotEnough, Enough, Complete };  // before it can be bought, since then, and full

class MoneyBoxController : public MoneyBoxWindows, Subscriber {
 public:
  static MoneyBoxController& Get() { return Run::Get<MoneyBoxController>(); }
  MoneyBoxController();

  void Init();  // once the player's records are loaded
  bool IsLevelPiggyBankEnabled() const;
  const MoneyBoxData& GetCurrentLevelConfig() const;
  const MoneyBoxData* TryGetNextLevelConfig() const;  // null behind the last one
  bool IsCurrentLevelMax() const { return !TryGetNextLevelConfig(); }
  TokenUserData& Tokens() const;           // in the box
  int PayableCount() const;                // a full box pays no more
  MoneyBoxState StateOf(int count) const;  // with that many tokens

  bool CanBePurchased() const;
  void StartPurchase(std::function<void()> onComplete);
  void HandleCompletedPurchase();  // pays, and goes on to the next box

  std::vector<MoneyBoxRewardInfo> GetNotClaimedRewards() const;
  void Reward(int level);  // gives the present of that level

  void ShowWindow(bool isManual, WindowPriority priority);
  void ShowMoneyBox() override { ShowWindow(true, WindowPriority::FromClick); }
  void ShowInfoWindow();
  std::string GetShopWindowWidgetPath() const;
  std::string GetUpgradeWindowWidgetPath() const;
};
