#pragma once
#include "level/LevelScene.h"

// A corner of the restaurant where something stands while its seasonal event runs, or prizes are left of it.
class CalendarSpecialEventObjectsSpawner : public Component {
 public:
  void Place(LevelScene& scene);
};
