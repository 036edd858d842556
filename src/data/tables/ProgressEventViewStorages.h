// How progress events show their managers, investors, chests and stages.
#pragma once
#include <string>
#include <vector>

#include "data/tables/ProgressEventManagerStorage.h"
#include "data/tables/ProgressEventStorage.h"
#include "engine/base/Geometry.h"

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

  const ProgressEventChestViewVo& GetLastView() const;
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
