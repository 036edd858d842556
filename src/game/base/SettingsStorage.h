#pragma once
#include <string>
#include <utility>

#include "engine/content/Sprite.h"
#include "game/base/BaseDataStorage.h"

struct ModelReference;

// Numbers and keys that the game has once. Only the row with id 0 counts. Times are seconds.
struct SettingsData : BaseData {
  static constexpr TableNames kNames{"Data/Tables/Settings", "settingsStorage"};
  std::string CustomerBoxPath;
  std::string WorkerBoxPath;
  double AdditionalHardBenchUpgrades = 0;
  double AdditionalEssenceBenchUpgrades = 0;
  int DefaultAFKTime = 0;
  std::string HeadBackgroundBundle;
  std::string BodyBackgroundBundle;
  std::string HandBackgroundBundle;
  std::string DecorationBackgroundBundle;
  int SaveSendInterval = 0;
  std::string Sneakers;
  int eventUnlockLvl = 0;
  float adBannerCooldown = 0;
  float adBannerShowTime = 0;
  double adBannerHardCount = 0;
  int adBannerSoftTime = 0;
  std::string licenseURL;
  std::string marketURL;
  std::string iosMarketURL;
  int updateHardCount = 0;
  int offerCooldown = 0;
  int offerGlobalCooldown = 0;
  int autoShowOfferCount = 0;
  int benchAdCooldown = 0;
  int benchAdMaxCount = 0;
  int benchAdCountOfUpgradeLevels = 0;
  float shopItemGroupScrollSnapDuration = 0;
  float shopItemGroupSwipeDuration = 0;
  float shopItemGroupAutoScrollDelay = 0;
  float shopItemGroupAutoScrollDuration = 0;
  int rateMeWindowShowLevel = 0;
  int interstitialDuration = 0;
  int interstitialLevel = 0;
  int wheelOfFortuneCountForShowSkip = 0;
  int hardUpgradeLevel = 0;
  int hardOrAdUpgradeLevel = 0;
  int minHardUpgradePrice = 0;
  int maxHardUpgradePrice = 0;
  int benchInstallHardPopupCount = 0;
  int benchInstallHardPopupShowTime = 0;
  int benchInstallHardWindowShowTime = 0;
  int benchInstallHardPopupLevel = 0;
  int x3AfkPrice = 0;
  int dishOfTheDayActiveTime = 0;
  int dishOfTheDayCoolDownTime = 0;
  int dishOfTheDayChance = 0;
  int adSkinCooldown = 0;
  int maxBannerCount = 0;
  float boostWindowButtonsClickCooldown = 0;
  int workerAutoSpawnTime = 0;
  int threeDaysRewardWorkTime = 0;
  int windowEventsUnlockLevel = 0;
  double fixHardPrice = 0;
  int adUpgradeCooldown = 0;
  std::string perfectDishEffectPath;
  int minBoostInfoLevel = 0;
  float tipsKoef = 0;
  int socialVisitingHardReward = 0;
  std::string instagramLink;
  std::string facebookLink;
  std::string discordLink;
  double xsollaHardCountForSkip = 0;
  double afkShareOfTotal = 0;
  FIELDS(id, CustomerBoxPath, WorkerBoxPath, AdditionalHardBenchUpgrades, AdditionalEssenceBenchUpgrades,
         DefaultAFKTime, HeadBackgroundBundle, BodyBackgroundBundle, HandBackgroundBundle,
         DecorationBackgroundBundle, SaveSendInterval, Sneakers, eventUnlockLvl, adBannerCooldown,
         adBannerShowTime, adBannerHardCount, adBannerSoftTime, licenseURL, marketURL, iosMarketURL,
         updateHardCount, offerCooldown, offerGlobalCooldown, autoShowOfferCount, benchAdCooldown,
         benchAdMaxCount, benchAdCountOfUpgradeLevels, shopItemGroupScrollSnapDuration,
         shopItemGroupSwipeDuration, shopItemGroupAutoScrollDelay, shopItemGroupAutoScrollDuration,
         rateMeWindowShowLevel, interstitialDuration, interstitialLevel, wheelOfFortuneCountForShowSkip,
         hardUpgradeLevel, hardOrAdUpgradeLevel, minHardUpgradePrice, maxHardUpgradePrice,
         benchInstallHardPopupCount, benchInstallHardPopupShowTime, benchInstallHardWindowShowTime,
         benchInstallHardPopupLevel, x3AfkPrice, dishOfTheDayActiveTime, dishOfTheDayCoolDownTime,
         dishOfTheDayChance, adSkinCooldown, maxBannerCount, boostWindowButtonsClickCooldown,
         workerAutoSpawnTime, threeDaysRewardWorkTime, windowEventsUnlockLevel, fixHardPrice,
         adUpgradeCooldown, perfectDishEffectPath, minBoostInfoLevel, tipsKoef, socialVisitingHardReward,
         instagramLink, facebookLink, discordLink, xsollaHardCountForSkip, afkShareOfTotal)
};

class SettingsStorage : public BaseDataStorage<SettingsData> {
 public:
  static SettingsStorage& Get();

  double GetAdditionalHardBenchUpgrades() const { return OnlyRow().AdditionalHardBenchUpgrades; }
  double GetAdditionalEssenceBenchUpgrades() const { return OnlyRow().AdditionalEssenceBenchUpgrades; }
  int GetDefaultAFKTime() const { return OnlyRow().DefaultAFKTime; }
  int GetSaveSendInterval() const { return OnlyRow().SaveSendInterval; }
  const std::string& GetSpeedUpSneakers() const { return OnlyRow().Sneakers; }
  int GetEventUnlockLvl() const { return OnlyRow().eventUnlockLvl; }
  float GetAdBannerCooldown() const { return OnlyRow().adBannerCooldown; }
  float GetAdBannerShowTime() const { return OnlyRow().adBannerShowTime; }
  double GetAdBannerHardCount() const { return OnlyRow().adBannerHardCount; }
  int GetAdBannerSoftTime() const { return OnlyRow().adBannerSoftTime; }
  const std::string& GetLicenseURL() const { return OnlyRow().licenseURL; }
  const std::string& GetAndroidMarketURL() const { return OnlyRow().marketURL; }
  const std::string& GetIosMarketURL() const { return OnlyRow().iosMarketURL; }
  int GetUpdateHardCount() const { return OnlyRow().updateHardCount; }
  int GetOfferCooldown() const { return OnlyRow().offerCooldown; }
  int GetOfferGlobalCooldown() const { return OnlyRow().offerGlobalCooldown; }
  int GetCountOfOffersOnStart() const { return OnlyRow().autoShowOfferCount; }
  int GetBenchAdCooldown() const { return OnlyRow().benchAdCooldown; }
  int GetBenchAdMaxCount() const { return OnlyRow().benchAdMaxCount; }
  int GetBenchAdUpgradeCountOfLvls() const { return OnlyRow().benchAdCountOfUpgradeLevels; }
  float GetShopItemGroupScrollSnapDuration() const { return OnlyRow().shopItemGroupScrollSnapDuration; }
  float GetShopItemGroupSwipeDuration() const { return OnlyRow().shopItemGroupSwipeDuration; }
  float GetShopItemGroupAutoScrollDelay() const { return OnlyRow().shopItemGroupAutoScrollDelay; }
  float GetShopItemGroupAutoScrollDuration() const { return OnlyRow().shopItemGroupAutoScrollDuration; }
  int RateMeLevel() const { return OnlyRow().rateMeWindowShowLevel; }
  int GetInterstitialDuration() const { return OnlyRow().interstitialDuration; }
  int GetInterstitialLevel() const { return OnlyRow().interstitialLevel; }
  int GetWheelOfFortuneCountForShowSkip() const { return OnlyRow().wheelOfFortuneCountForShowSkip; }
  int GetBenchInstallHardPopupCount() const { return OnlyRow().benchInstallHardPopupCount; }
  int GetBenchInstallHardPopupShowTime() const { return OnlyRow().benchInstallHardPopupShowTime; }
  int GetBenchInstallHardWindowShowTime() const { return OnlyRow().benchInstallHardWindowShowTime; }
  int GetBenchInstallHardPopupLevel() const { return OnlyRow().benchInstallHardPopupLevel; }
  int GetHardUpgradeLevel() const { return OnlyRow().hardUpgradeLevel; }
  int GetX3AfkPrice() const { return OnlyRow().x3AfkPrice; }
  int GetDishOfTheDayActiveTime() const { return OnlyRow().dishOfTheDayActiveTime; }
  int GetDishOfTheDayCoolDownTime() const { return OnlyRow().dishOfTheDayCoolDownTime; }
  double GetDishOfTheDayChance() const { return OnlyRow().dishOfTheDayChance; }
  int GetSkinAdCoolDown() const { return OnlyRow().adSkinCooldown; }
  int GetMaxBannerCount() const { return OnlyRow().maxBannerCount; }
  float GetBoostWindowButtonsClickCooldown() const { return OnlyRow().boostWindowButtonsClickCooldown; }
  int GetWorkerAutoSpanTime() const { return OnlyRow().workerAutoSpawnTime; }
  int GetSecondaryEventsUnlockLevel() const { return OnlyRow().windowEventsUnlockLevel; }
  int GetThreeDaysRewardActiveTime() const { return OnlyRow().threeDaysRewardWorkTime; }
  double GetFixHardUpgradePrice() const { return OnlyRow().fixHardPrice; }
  int GetAdUpgradeCooldown() const { return OnlyRow().adUpgradeCooldown; }
  int GetHardOrAdUpgradeLevel() const { return OnlyRow().hardOrAdUpgradeLevel; }
  const std::string& GetPerfectDishEffectPath() const { return OnlyRow().perfectDishEffectPath; }
  float GetTipsKoef() const { return OnlyRow().tipsKoef; }
  int GetMinBoostInfoLevel() const { return OnlyRow().minBoostInfoLevel; }
  int GetSocialVisitingHardReward() const { return OnlyRow().socialVisitingHardReward; }
  const std::string& GetInstagramLink() const { return OnlyRow().instagramLink; }
  const std::string& GetFacebookLink() const { return OnlyRow().facebookLink; }
  const std::string& GetDiscordLink() const { return OnlyRow().discordLink; }
  double GetXsollaHardCountForAdSkip() const { return OnlyRow().xsollaHardCountForSkip; }
  double GetAfkShareOfTotal() const { return OnlyRow().afkShareOfTotal; }
  std::pair<int, int> GetMinMaxHardUpgradePrice() const {
    return {OnlyRow().minHardUpgradePrice, OnlyRow().maxHardUpgradePrice};
  }

  // What tables and staff come in. Null: they come without.
  std::shared_ptr<const ModelReference> GetCustomerBox() const;
  std::shared_ptr<const ModelReference> GetWorkerBox(const std::string& levelsOwn) const;  // "": it has none

  SpriteRef GetBacgroundBySlot(int slot) const;  // of clothes; null for unknown slots
};
