// Offers that tell in a picture and a sentence what they sell.
#pragma once
#include "shop/offers/BaseOfferWindow.h"

class AdSkipOfferWindow : public OfferWindow<AdSkipOfferWindow> {
 public:
  static constexpr const char* kKind = "AdSkip";

  FIELDS(xsollaHardSlot, xsollaHardCount)

 private:
  void PreInit() override;

  Ref<Element> xsollaHardSlot;  // the gems that the web shop adds
  Ref<Text> xsollaHardCount;
};

class X2OfferWindow : public OfferWindow<X2OfferWindow> {
 public:
  static constexpr const char* kKind = "X2";
};

class X4OfferWindow : public OfferWindow<X4OfferWindow> {
 public:
  static constexpr const char* kKind = "X4";

  FIELDS(description)

 private:
  void PreInit() override;
  bool HasPopupSound() const override { return false; }

  Ref<Text> description;
};

// For any offer: only its picture and name.
class DefaultOfferWithImage : public GameWindow<DefaultOfferWithImage, BaseOfferWindow> {
 public:
  static Task<> Show(const ShopOfferData& data, WindowPriority priority);

  FIELDS(icon, title)

 private:
  void PreInit() override;
  bool HasPopupSound() const override { return false; }

  Ref<Picture> icon;
  Ref<Text> title;
};
