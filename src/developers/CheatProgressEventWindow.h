// Changes the records of the treasure pier. A field that holds no number changes nothing.
#pragma once
#include "engine/ui/TextField.h"

class CheatProgressEventWindow : public Component {
 public:
  void SetTokens();
  void SetStage();
  void AddProgress();
  void SetInvestorLevel();
  void SetManagerLevel();
  void AddManagerCards();
  void AutomateManager();
  void SkipInvestorCoolDown();
  void ShowExchange();
  void ShowStagePrizes();

  FIELDS(tokens, stage, progress, investorLevel, managerId, managerLevel, cardManagerId, cardCount, automate)
  OPERATIONS(SetTokens, SetStage, AddProgress, SetInvestorLevel, SetManagerLevel, AddManagerCards,
             AutomateManager, SkipInvestorCoolDown, ShowExchange, ShowStagePrizes)

 private:
  Ref<TextField> tokens, stage, progress, investorLevel, managerId, managerLevel, cardManagerId, cardCount,
      automate;
};
