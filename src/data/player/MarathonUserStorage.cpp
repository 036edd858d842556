#include "data/player/MarathonUserStorage.h"

MarathonUserStorage& MarathonUserStorage::Get() { return Run::Get<MarathonUserStorage>(); }
