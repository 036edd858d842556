// What a chest may hold, and how likely it is. A chest that grows shows its next level, too.
#pragma once
#include "app/InformationWindows.h"
#include "engine/ui/Bar.h"
#include "game/chests/ChestStorage.h"
#include "shop/slots/ShopBuyButton.h"
#include "ui/GameWindow.h"

// One kind of thing in it.
struct ChestContent {
  SpriteRef icon;
  int grade = 0;
  std::string most;   // at once
  double chance = 0;  // in percent
  bool isTinted = true;
};

class FakeSlotChestInfo : public Component {
 public:
  void Init(const ChestContent& content);
  FIELDS(icon, cage, back, cornerGO, corner, cornerText, chance, count)

 private:
  Ref<Picture> icon, cage, back, corner;
  Ref<Element> cornerGO;
  Ref<Text> cornerText, chance, count;
};

class ChestPreviewWindow : public GameWindow<ChestPreviewWindow> {
 public:
  struct Request {
    int chestId = 0;
    bool replaceChestIfNeeded = false;
    const ShopSlotData* slot = nullptr;  // that sells it
  };
  static Task<> ShowAsync(Request request, WindowPriority priority);

  std::vector<ChestContent> ListContent(const ChestData& chest, bool withCurrencies) const;

  WindowType windowType() const override { return WindowType::WindowMode; }
  void OnBuyButtonClick();

  FIELDS(chestName, chestIcon, buyButtonContainer, buyButton, equipmentIcon, managerCardIcon, chestState,
         chestSlots, freeChestState, freeChestSlots, freeChestNextLevelSlots, currLevel, nextLevel,
         leftToNextLevel, counter, progress)
  OPERATIONS(OnBuyButtonClick)

 private:
  using Slots = std::vector<Ref<FakeSlotChestInfo>>;
  void PreInit() override;
  void ShowGrowth(const ChestData& chest, const ChestData& next);
  static void Show(const std::vector<ChestContent>& contents, const Slots& slots);

  Ref<Text> chestName;
  Ref<Picture> chestIcon;
  Ref<Element> buyButtonContainer;
  Ref<ShopBuyButton> buyButton;
  SpriteRef equipmentIcon, managerCardIcon;
  Ref<Element> chestState, freeChestState;
  Slots chestSlots, freeChestSlots, freeChestNextLevelSlots;
  Ref<Text> currLevel, nextLevel, leftToNextLevel, counter;
  Ref<Bar> progress;

  Request request;
};

struct ShowChestInformation : ChestInformation {
  void ShowChestPreview(int chestId, bool replaceChestIfNeeded, const ShopSlotData* slot) override {
    ChestPreviewWindow::ShowAsync({chestId, replaceChestIfNeeded, slot}, WindowPriority::FromClick).Forget();
  }
};
