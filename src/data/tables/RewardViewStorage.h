// How rewards look on their cards.
#pragma once
#include <string>
#include <vector>

#include "data/neighbours/EventSchedule.h"
#include "data/tables/Rewards.h"
#include "engine/base/Geometry.h"
#include "engine/content/Sprite.h"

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
