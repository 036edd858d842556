// The tables that only views read: how rewards and progress events look. They hold no rules.
#pragma once
#include <string>
#include <vector>

#include "engine/base/Geometry.h"
#include "engine/content/Sprite.h"
#include "engine/tasks/Task.h"
#include "game/base/EEventType.h"
#include "game/events/progress/ProgressEventManagerStorage.h"
#include "game/events/progress/ProgressEventStorage.h"

struct DefaultRewardColorVo {
  Colour outlineColor;
  Colour backgroundColor;
  FIELDS(outlineColor, backgroundColor)
};

struct CurrencyRewardColorVo {
  CurrencyType currencyType = CurrencyType::Soft;
  std::string iconSpriteName;
  Colour outlineColor;
  Colour backgroundInnerColor;
  Colour countTextColor;
  std::string countTextMaterial;  // a text style of the look
  FIELDS(currencyType, iconSpriteName, outlineColor, backgroundInnerColor, countTextColor, countTextMaterial)

  SpriteRef IconSprite;
};

// The look and name of an event's own tokens.
struct EventTypeColors {
  EEventType eventType = EEventType::None;
  int tokenNameLocalizationId = 0;
  int tokenDescriptionLocalizationId = 0;
  std::vector<CurrencyRewardColorVo> colorVo;
  FIELDS(eventType, tokenNameLocalizationId, tokenDescriptionLocalizationId, colorVo)
};

struct CurrencyRewardViewStorage {
  std::vector<CurrencyRewardColorVo> DefaultColors;
  std::vector<EventTypeColors> EventsColors;
  FIELDS(DefaultColors, EventsColors)

  void Init();  // loads the icons
};

struct BoosterIconVo {
  EBoosterType type{};
  std::string iconSpriteName;
  FIELDS(type, iconSpriteName)
};

struct RewardViewStorage {
  DefaultRewardColorVo defaultRewardColorVo;
  CurrencyRewardViewStorage currencyRewardViewStorage;
  std::vector<BoosterIconVo> boosterIconVos;
  FIELDS(defaultRewardColorVo, currencyRewardViewStorage, boosterIconVos)

  void Init() { currencyRewardViewStorage.Init(); }
  const CurrencyRewardColorVo* GetDefaultCurrency(CurrencyType currencyType) const;
  // As the event shows it: the given one, or else the one that is played. Hard currency stands in for what
  // has no entry.
  const CurrencyRewardColorVo& GetCurrencyVo(CurrencyType currencyType,
                                             EEventType eventType = EEventType::None) const;
  SpriteRef GetBoosterIcon(EBoosterType type) const;
  void GetTokenNameAndDescription(int& nameId, int& descriptionId) const;  // 0 outside of events
};

struct ProgressEventManagerViewVo {
  int id = 0;
  std::string icon;
  std::string smallIcon;
  std::string specializationIcon;
  std::string characteristicIcon;
  FIELDS(id, icon, smallIcon, specializationIcon, characteristicIcon)
};

struct ProgressEventManagerRareVo {
  ERareType rareType = ERareType::Default;
  std::string cardIcon;
  Colour outlineColor;
  Colour backgroundColor;
  Colour levelTextColor;
  FIELDS(rareType, cardIcon, outlineColor, backgroundColor, levelTextColor)
};

struct ProgressEventManagerViewStorage {
  std::vector<ProgressEventManagerViewVo> vos;
  std::vector<ProgressEventManagerRareVo> colorVos;
  FIELDS(vos, colorVos)

  const ProgressEventManagerViewVo* GetById(int managerId) const;
  const ProgressEventManagerRareVo* GetColorByRare(ERareType rareType) const;
};

struct ProgressEventInvestorLevelColorVo {
  int level = 0;
  Colour backgroundColor;
  Colour textColor;
  FIELDS(level, backgroundColor, textColor)
};

struct ProgressEventInvestorViewVo {
  int id = 0;
  std::vector<ProgressEventInvestorLevelColorVo> levelVos;
  FIELDS(id, levelVos)
};

struct ProgressEventInvestorViewStorage {
  std::vector<ProgressEventInvestorViewVo> vos;
  FIELDS(vos)

  const ProgressEventInvestorViewVo& GetById(int investorId) const;  // throws where there is none
};

struct ProgressEventChestViewVo {
  int stage = 0;
  std::string view;  // the template's key
  float scaleCoef = 0;
  FIELDS(stage, view, scaleCoef)
};

struct ProgressEventChestViewStorage {
  std::vector<ProgressEventChestViewVo> vos;
  FIELDS(vos)

  const ProgressEventChestViewVo& GetLastView() const { return vos.at(vos.size() - 1); }
  const ProgressEventChestViewVo& GetViewByStage(int stage) const;  // the last one stands in for missing ones
};

struct ProgressEventStageColorVo {
  EStageType type = EStageType::Default;
  Colour backgroundColor;
  Colour leftBackgroundColor;
  Colour backgroundProgressColor;
  Colour notCompletedTextColor;
  Colour lockImageColor;
  FIELDS(type, backgroundColor, leftBackgroundColor, backgroundProgressColor, notCompletedTextColor,
         lockImageColor)
};

struct ProgressEventStageColorStorage {
  std::vector<ProgressEventStageColorVo> vos;  // in the order of the types
  FIELDS(vos)

  const ProgressEventStageColorVo& GetVo(EStageType type) const { return vos.at(size_t(type)); }
};

struct SOStorages {
  ProgressEventManagerViewStorage progressEventManagerViewStorage;
  ProgressEventInvestorViewStorage progressEventInvestorViewStorage;
  ProgressEventChestViewStorage progressEventChestViewStorage;
  ProgressEventStageColorStorage progressEventStageColorStorage;
  RewardViewStorage rewardViewStorage;
  FIELDS(progressEventManagerViewStorage, progressEventInvestorViewStorage, progressEventChestViewStorage,
         progressEventStageColorStorage, rewardViewStorage)

  static Task<> Init();
  static const SOStorages* Get();  // null before Init has completed
};
