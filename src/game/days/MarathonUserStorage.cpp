#include "game/days/MarathonUserStorage.h"

MarathonUserStorage& MarathonUserStorage::Get() { return Run::Get<MarathonUserStorage>(); }
