// Gives the player everything that he can own, and takes it away.
#pragma once
#include "engine/objects/Component.h"

class MoneyCheats : public Component {
 public:
  void GiveSoftCurrencyCheat();
  void GiveSomeHardCurrencyCheat();
  void GiveManyHardCurrencyCheat();
  void GiveSomeEssenceCurrencyCheat();
  void GiveManyEssenceCurrencyCheat();
  void Give5Tokens();  // for uniforms
  void AddTickets();
  void Give5Food();
  void GiveChests();
  void GetAllClothesCheat();
  void TestAd();  // boosts without a video
  void ResetSoft();
  void ResetHard();
  void ResetEssence();
  void ClearTickets();

  OPERATIONS(GiveSoftCurrencyCheat, GiveSomeHardCurrencyCheat, GiveManyHardCurrencyCheat,
             GiveSomeEssenceCurrencyCheat, GiveManyEssenceCurrencyCheat, Give5Tokens, AddTickets, Give5Food,
             GiveChests, GetAllClothesCheat, TestAd, ResetSoft, ResetHard, ResetEssence, ClearTickets)
};
