#include "data/player/BenchUserStorage.h"

BenchUserStorage& BenchUserStorage::Get() { return Run::Get<BenchUserStorage>(); }
