// The windows that meet a player whose clothes have had levels for gems until now.
#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/rewards/WithheldMoney.h"
#include "ui/GameWindow.h"

// Clothes now grow with other clothes. There is a chest to begin with, once.
class EquipmentUpgradeInfoWindow : public GameWindow<EquipmentUpgradeInfoWindow> {
 public:
  static constexpr int kChestId = 40;
  static Task<> ShowAsync(WindowPriority priority) { co_await Open(priority); }

  void Hide() override;  // with the chest, whatever he taps for it
  WindowType windowType() const override { return WindowType::WindowMode; }
  FIELDS(rewardButton, takeRewardButtonText)

 private:
  void PreInit() override;

  Ref<Button> rewardButton;
  Ref<Text> takeRewardButtonText;
};

// Shows the gems that ClothesExchange::RefundAllLevels has paid back, and lets them fly to their balance.
class HardRefundWindow : public GameWindow<HardRefundWindow> {
 public:
  static Task<> ShowAsync(double hardCount, WindowPriority priority);

  WindowType windowType() const override { return WindowType::WindowMode; }
  FIELDS(iconTransform, okButton, rewardText)

 private:
  void PreInit() override;

  Ref<Element> iconTransform;
  Ref<Button> okButton;
  Ref<Text> rewardText;
  double _hardCount = 0;
  std::shared_ptr<WithheldMoney> withheld;
};
