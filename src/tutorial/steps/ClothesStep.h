// Lessons about clothes: some come out of a chest of the HUD and lie in the wardrobe then, where one piece
// gets better with others.
#pragma once
#include "equipment/clothes/ClothesItem.h"
#include "game/prizes/Rewards.h"
#include "tutorial/TutorialStep.h"

class ClothesStep : public virtual TutorialStep {
 protected:
  using Clothes = std::vector<EquipmentReward>;

  // If there is a chest for here. It gives these clothes, in place of its own or besides.
  static Routine<> OpenChest(Clothes clothes, bool keepsOwn = false);
  static void GiveMissing(const Clothes& clothes);  // whoever has opened none needs them all the same
  static Routine<> OpenWardrobe();                  // back to it, if it is closed

  using FindCard = std::function<ClothesItem*()>;
  static Routine<> OpenCard(FindCard findCard, int text = 0);
  static ClothesItem* Worn();
  static Routine<> PutOnBest(int text = 0);  // unless the cook wears something already
  static bool IsChosen(const ClothesItem* card);
  static Routine<> OpenImproving(FindCard findCard);  // where that piece takes in others,
  static Routine<> Feed(int most);                    // so many of them
  static void ExplainFeeding();

  static constexpr int kEarnsMore = 1509;
};
