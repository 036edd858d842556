#include "rules/ComicsHelper.h"

#include "data/neighbours/Features.h"
#include "data/player/PlayerUserStorage.h"
#include "data/tables/CityStorage.h"
#include "data/tables/LevelStorage.h"
#include "engine/base/Lists.h"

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
