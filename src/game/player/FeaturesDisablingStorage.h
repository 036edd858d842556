#pragma once
#include "game/base/BaseDataStorage.h"

// Whole features on or off. Only the row with id 0 counts.
struct FeaturesDisablingData : BaseData {
  static constexpr TableNames kNames{"Data/Tables/FeaturesDisablingData", "featuresDisablingStorage"};
  bool quests = false;
  bool threeChests = false;
  bool alternativeRelics = false;
  bool skinsEnabled = false;
  bool adTickets = false;
  bool threeDaysRewards = false;
  bool animalEventDisabled = false;
  bool upgradesForAdLogicDisabled = false;
  bool upgradesForAdLogicForTicketsDisabled = false;
  bool itemsXpSystemEnabled = false;
  bool freeHardSlot = false;
  bool marathonAutoLaunchOpening = false;
  bool playersFakeCompareEnabled = false;
  bool newBoostWindowEnabled = false;
  bool battlePassEnabled = false;
  bool autoMergeEnabled = false;
  bool tipsWithBaseCookTimeEnabled = false;
  FIELDS(id, quests, threeChests, alternativeRelics, skinsEnabled, adTickets, threeDaysRewards,
         animalEventDisabled, upgradesForAdLogicDisabled, upgradesForAdLogicForTicketsDisabled,
         itemsXpSystemEnabled, freeHardSlot, marathonAutoLaunchOpening, playersFakeCompareEnabled,
         newBoostWindowEnabled, battlePassEnabled, autoMergeEnabled, tipsWithBaseCookTimeEnabled)

  void OnDeSerealized() override;
};

class FeaturesDisablingStorage : public BaseDataStorage<FeaturesDisablingData> {
 public:
  static FeaturesDisablingStorage& Get();

  bool QuestsAreDisabled() const { return Row().quests; }
  bool ThreeChestsAreDisabled() const { return Row().threeChests; }
  bool RelicsAreAlternative() const { return Row().alternativeRelics; }
  bool SkinsAreEnabled() const { return Row().skinsEnabled; }
  bool IsTicketsAvailable() const { return Row().adTickets; }
  bool IsFreeHardSlotAvailable() const { return Row().freeHardSlot; }
  bool IsThreeDaysEnabled() const { return Row().threeDaysRewards; }
  bool IsFillingEventAvailable() const { return !Row().animalEventDisabled; }
  bool UpgradesForAdIsEnabled() const;
  // In story events the items have no experience, unless the caller wants to know about the time after.
  static bool IsItemsXpSystemAvailable(bool ignoreStoryMode);
  bool IsMarathonAutoLaunchOpening() const { return Row().marathonAutoLaunchOpening; }
  bool IsNewBoostWindow() const { return Row().newBoostWindowEnabled; }
  bool IsPlayersFakeCompareEnabled() const { return Row().playersFakeCompareEnabled; }
  bool IsBattlePassEnabled() const;  // stays on for whoever once had one
  bool IsAutoMergeEnabled() const { return Row().autoMergeEnabled; }
  bool IsTipsWithBaseCookTimeEnabled() const { return Row().tipsWithBaseCookTimeEnabled; }

 private:
  const FeaturesDisablingData& Row() const { return OnlyRow(); }
};
