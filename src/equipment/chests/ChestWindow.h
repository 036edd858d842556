// Opens chests and shows what they gave. All of it is the player's before anything moves.
#pragma once
#include "engine/ui/ListAdapter.h"
#include "equipment/chests/FreeChestWidget.h"
#include "equipment/rewards/RewardViews.h"
#include "game/rewards/WithheldMoney.h"
#include "hud/buttons/BuyForCurrencyButton.h"
#include "ui/GameWindow.h"

struct ChestData;
struct ShopKitElement;
struct ShopSlotData;

enum class EChestGridType { Default, ProgressEvent };

struct ChestCell : ViewsHolder {
  ChestWindowRewardView* view = nullptr;
  void CollectViews() override { view = Root().FindBelow<ChestWindowRewardView>(); }
};
class ChestGridAdapter : public GridAdapter<ChestCell> {
 public:
  void SetItems(std::vector<RewardRef> items, bool areHidden = false);
  Element* Reveal(size_t index);  // null if it is out of view
  void UpdateCellViewsHolder(ChestCell& cell) override;

 private:
  std::vector<RewardRef> Data;
  std::vector<bool> hidden;
};

// Where the finds are shown: a few large, many small.
class ChestGrid : public Component {
 public:
  EChestGridType type{};
  Ref<ChestGridAdapter> Adapter;
  Ref<ChestWindowRewardView> BigItemPrefab;
  Ref<Element> BigItemsContainer;
  int MaxBigItemsCount = 0;
  bool HasTopNameGradePanel = false;
  FIELDS(type, Adapter, BigItemPrefab, BigItemsContainer, MaxBigItemsCount, HasTopNameGradePanel)
};

class ChestWindow : public GameWindow<ChestWindow> {
 public:
  struct Opening {
    const ChestData* chest = nullptr;    // all of its kind in stock are opened,
    int extraRewardCount = 0;            // or as many as were just won: the others go on waiting
    bool freeChest = false;              // shows how far it has come
    const ShopSlotData* slot = nullptr;  // sold for gems: offers another one
  };
  static void Show(Opening opening, WindowPriority priority = WindowPriority::FromClick);
  static void ShowPrize(const ShopKitElement& chest);  // that was just won

  void Hide() override;
  void OnHide() override;
  void OnBuyMoreClick();
  void RevealFinds();
  void Skip();
  WindowType windowType() const override { return WindowType::FullScreen; }

  FIELDS(title, chestImg, imgShadow, imgClose, imgOpen, gradeGO, gradeBack, clothName, gradeName,
         buyButtonState, DefaultState, buyButton, progressState, widget, chestGrids)
  OPERATIONS(OnBuyMoreClick, RevealFinds, Skip)

 private:
  void PreInit() override;
  void InitBottom();
  void ShowFinds();
  void ShowLarge(ChestGrid& grid);
  void ShowNameOf(const EquipmentReward& item);
  void SetTitle(size_t itemCount);
  Element* TileOf(size_t find);

  Ref<Text> title, clothName, gradeName;
  Ref<Picture> chestImg, imgShadow, imgClose, imgOpen, gradeBack;
  Ref<Element> gradeGO, buyButtonState, DefaultState, progressState;
  Ref<BuyForCurrencyButton> buyButton;
  Ref<FreeChestWidget> widget;
  std::vector<Ref<ChestGrid>> chestGrids;

  Opening opening;
  std::vector<RewardRef> _chestRewards;
  std::vector<Ref<Element>> largeTiles;  // or, of many finds,
  Ref<ChestGridAdapter> smallTiles;
  WithheldMoney withheld;
  bool _buyMore = false, isOpen = false, isSkipped = false;
};
