#pragma once
#include "engine/content/Content.h"
#include "engine/content/Document.h"
#include "game/rewards/SOStorages.h"

// What windows, the HUD and the pier read, as the game's start loads it. No frame passes: their document is
// in memory by then.
inline void LoadViewTables() {
  auto document = Content::Get().Load<Document>("SOStorages");
  SOStorages::Init().Result();
}
