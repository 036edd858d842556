// Garments as windows show them.
#pragma once
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"

struct EquipmentUserDataElement;

// A garment in the colours of its grade.
class ClothesPicture : public Component {
 public:
  void Show(int id, int grade);
  void SetLabel(const std::string& text) { lvlText->SetText(text); }

  SHARED_FIELDS(Component, background, backgroundCage, clothImg, lvlText, slotIndexImageBackground,
                slotIndexImage, gradeNumber, gradePlusGO, gradePlusImage, gradePlusText, temporraryImg)

 protected:
  Ref<Picture> background, backgroundCage, clothImg, slotIndexImageBackground, slotIndexImage, gradePlusImage,
      temporraryImg;
  Ref<Text> lvlText, gradeNumber, gradePlusText;
  Ref<Element> gradePlusGO;
};

// What cells ask of the window that they stand in.
struct IClothesGridContainer {
  virtual ~IClothesGridContainer() = default;
  virtual bool NeedSetClickedState() const = 0;  // a tap chooses an item
  virtual bool CanShowUpgradePin() const = 0;    // marks those that can be merged
  virtual bool CanShowBestPin() const = 0;       // marks those that are better than what is worn
  virtual void OnCardClicked(EquipmentUserDataElement& item) = 0;
};

// One of the player's garments in a grid or in its place.
class ClothesItem : public ClothesPicture {
 public:
  void Init(EquipmentUserDataElement* item);                        // null: nothing is there
  void InitMergeResultState(const EquipmentUserDataElement& item);  // what comes of it when it is merged
  void InitEmptyState(const EquipmentUserDataElement& item);        // here one like it is still missing
  void SetFaderState(bool isFaded) { fader->SetActive(isFaded); }
  void SetLevelText(int level);

  EquipmentUserDataElement* Data() const { return data; }
  Element& Rect() const { return ElementOf(*this); }
  void OnCardClick();
  void OnFirstFrame() override { Rect().isTouchable = Container(); }  // else a tap is for what lies behind

  FIELDS(slotIndexDefaultImage, bestStickerImage, slotIndexGO, equippedSticker, canUpgradeSticker,
         bestSticker, fader, clickedGO, oldBestStickerSprite, newBestStickerSprite, defaultBackColor,
         defaultCageColor, needFullLvlInfo, showsChoice)
  OPERATIONS(OnCardClick)

 private:
  void Imagine(int id, int grade);
  void ShowPlace(bool isEmpty);
  void InitStickers();
  void ShowClicked();
  void ShowLevel();
  IClothesGridContainer* Container() const;

  Ref<Picture> slotIndexDefaultImage, bestStickerImage;
  Ref<Element> slotIndexGO, equippedSticker, canUpgradeSticker, bestSticker, fader, clickedGO;
  SpriteRef oldBestStickerSprite, newBestStickerSprite;
  Colour defaultBackColor, defaultCageColor;
  bool needFullLvlInfo = false, showsChoice = true;

  EquipmentUserDataElement* data = nullptr;
  std::shared_ptr<EquipmentUserDataElement> imagined;  // what is no garment of the player
};
