// The best chest that the player has not opened yet, in the HUD. Those that still fly there don't count. The
// crates of new cooking places bring some.
#pragma once
#include <map>

#include "engine/objects/Scene.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "game/chests/ChestsOfHud.h"

struct ChestData;

class ChestWidget : public Component, public Published<ChestWidget>, public ChestsOfHud {
 public:
  using Published<ChestWidget>::Get;

  void InitUI();
  void WithholdChest(int chestId, int count) override;
  void AddChestAfterWithhold(int chestId, int count) override;
  int GetWithholdCount(int chestId) override;
  int GetOpenableCount(int chestId);  // in stock, and landed
  static bool HasChests();            // for here, landed or not
  bool HasLandedChests() const { return _coolest; }
  void Show() { SetAlpha(1); }
  void Hide() { SetAlpha(0); }
  Vector2 GetPosition() const;  // on the canvas

  void OnCreate() override;
  void OnClick();

  FIELDS(content, icon, counterGO, counter, _chestIdText, circleImage)
  OPERATIONS(OnClick)

 private:
  void SetAlpha(float alpha);

  Ref<Element> content, counterGO;
  Ref<Picture> icon, circleImage;
  Ref<Text> counter, _chestIdText;
  const ChestData* _coolest = nullptr;
  std::map<int, int> _withhold;
};
