#include "game/benches/BenchUserStorage.h"

BenchUserStorage& BenchUserStorage::Get() { return Run::Get<BenchUserStorage>(); }
