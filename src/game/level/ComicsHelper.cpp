#include "game/level/ComicsHelper.h"

#include "engine/base/Lists.h"
#include "game/level/ComicsWindows.h"
#include "game/player/PlayerUserStorage.h"
#include "game/restaurants/CityStorage.h"
#include "game/restaurants/LevelStorage.h"

bool ComicsHelper::TryShowLevelEndComics(const LevelData& levelData) {
  int comicsId = levelData.levelEndComicsId;
  if (comicsId == 0) return false;
  auto& player = PlayerUserStorage::Get().GetData();
  bool isReplayed = Contains(player.cityPassed, CityStorage::Get().GetCityByLevel(levelData.id));
  if (!isReplayed || !Contains(player.watchedComicsIdList, comicsId))
    player.watchedComicsIdList.push_back(comicsId);
  if (isReplayed) return false;
  PlayerUserStorage::Get().UpdateItem(player);
  ComicsWindows::Get().ShowComicsWindow(comicsId);
  return true;
}
