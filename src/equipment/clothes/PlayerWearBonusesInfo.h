#pragma once
#include "equipment/clothes/WearBonusRow.h"
#include "ui/GameWindow.h"

// All that the worn clothes do together.
class PlayerWearBonusesInfo : public GameWindow<PlayerWearBonusesInfo> {
 public:
  static Task<> ShowAsync(WindowPriority priority) { co_await Open(priority); }

  FIELDS(revenue, defaultText, rowTemplate, parentForSmallCount, parentForBigCount, parentForSmallCountGO,
         parentForBigCountGO)

 private:
  void PreInit() override;

  Ref<Text> revenue;
  std::string rowTemplate;
  Ref<Element> defaultText, parentForSmallCount, parentForBigCount, parentForSmallCountGO,
      parentForBigCountGO;
};
