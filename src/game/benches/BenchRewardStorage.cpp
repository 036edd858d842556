#include "game/benches/BenchRewardStorage.h"

BenchRewardStorage& BenchRewardStorage::Get() { return Run::Get<BenchRewardStorage>(); }
BenchRewardPoolStorage& BenchRewardPoolStorage::Get() { return Run::Get<BenchRewardPoolStorage>(); }
