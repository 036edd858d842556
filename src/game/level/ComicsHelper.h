#pragma once

struct LevelData;

namespace ComicsHelper {

// False when the level ends without a comic, as it does when its city was passed before.
bool TryShowLevelEndComics(const LevelData& levelData);

}  // namespace ComicsHelper
