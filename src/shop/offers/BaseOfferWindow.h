// Sells one slot of the shop in a window of its own, over the level or on the whole screen. What was bought
// flies from there to the HUD, and the window closes.
#pragma once
#include "game/shop/ShopOfferStorage.h"
#include "game/shop/ShopSlotDataStorage.h"
#include "shop/slots/ShopBuyButton.h"
#include "ui/GameWindow.h"

class BaseOfferWindow : public BaseWindow {
 public:
  WindowType windowType() const override {
    return isFullScreen ? WindowType::FullScreen : WindowType::WindowMode;
  }
  void Hide() override;

  SHARED_FIELDS(BaseWindow, buyButton, lifeTimeTimerGO, lifeTimeTimer)
  SHARED_OPERATIONS(BaseWindow, OnBuyClick)

 protected:
  void PreInit() override;
  virtual void OnRewardAction() {}  // the goods are the player's
  virtual bool HasPopupSound() const { return true; }

  const ShopOfferData* shopOfferData = nullptr;
  const ShopSlotData* shopSlotData = nullptr;

 private:
  template <class Self, class Base>
  friend class OfferWindow;
  void TickLifetime();
  void OnBuyClick();

  bool isFullScreen = false;
  Ref<ShopBuyButton> buyButton;
  Ref<Element> lifeTimeTimerGO;
  Ref<Text> lifeTimeTimer;
};

// The kind names both templates: "X2FullScreenOfferWindow" and "X2WindowOfferWindow".
template <class Self, class Base = BaseOfferWindow>
class OfferWindow : public GameWindow<Self, Base> {
 public:
  // By itself an offer never comes up twice; a tap brings it in any case.
  static Task<> Show(const ShopOfferData& data, bool fullScreen, WindowPriority priority) {
    using Window = GameWindow<Self, Base>;
    if (WindowController::Get().WindowIsLoading<Self>()) co_return;
    if (priority != WindowPriority::FromClick && Window::Get()) co_return;
    auto prepare = [&data, fullScreen](Self& window) {
      BaseOfferWindow& offer = window;
      offer.shopOfferData = &data;
      offer.isFullScreen = fullScreen;
    };
    auto address = std::string(Self::kKind) + (fullScreen ? "FullScreenOfferWindow" : "WindowOfferWindow");
    co_await Window::OpenAnother(priority, prepare, address);
  }
};
