// Tells the quests what the player achieves in his restaurant.
#pragma once
#include "engine/base/Event.h"
#include "engine/base/Run.h"

class LevelQuestEvents : Subscriber {
 public:
  static LevelQuestEvents& Get() { return Run::Get<LevelQuestEvents>(); }
  LevelQuestEvents();
};
