// The upgrades of the level, for its coins. Above them stands one that the player can't pay yet, for gems or
// an advertisement.
#pragma once
#include "advertising/AdButton.h"
#include "shop/moneybox/UpgradeMoneyBoxWidget.h"
#include "ui/GameWindow.h"
#include "upgrades/UpgradeScrollView.h"

class UpgradeWindow : public GameWindow<UpgradeWindow> {
 public:
  static Task<> ShowAsync(WindowPriority priority);

  WindowType windowType() const override { return WindowType::WindowMode; }
  void Hide() override;

  // For the tutorial
  bool IsInitialized() const { return isInitialized; }
  UpgradeRow* FreeRow() const;  // of an upgrade that costs nothing; else null
  void LockScroll() { scrollView->View().isLocked = true; }
  Element& GetCloseButtonContainer() const;

  FIELDS(completeGo, levelImg, hardUpgradeWindow, hardUpgradeRow, adButton, scrollView, widgetContainer)

 private:
  void PreInit() override;
  void Init() override { isInitialized = true; }
  void OnBuyClick(const UpgradeData& upgrade, const UpgradeRow& row);
  void OnUpgrade(int upgradeId);
  void GiveBonuses(Vector2 from) const;

  void ShowWhatIsLeft();

  // The one that can be had early
  void SetHardUpgradeWindow();
  bool TryConfigureHardUpgrade(const UpgradeData& first);
  bool TryConfigureAdOrHardUpgrade(const UpgradeData& first);
  void InitHardButton(double price);
  void BuyUpgradeHard();
  void AdButtonClicked();

  Ref<Element> completeGo, hardUpgradeWindow, widgetContainer;
  Ref<Picture> levelImg;
  Ref<UpgradeRow> hardUpgradeRow;
  Ref<AdButton> adButton;
  Ref<UpgradeMoneyBoxWidget> moneyBox;
  Ref<UpgradeScrollView> scrollView;

  const UpgradeData* _currentHardUpgradeData = nullptr;
  double hardPrice = 0;
  bool isInitialized = false;
};
