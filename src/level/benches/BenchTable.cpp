#include "level/benches/BenchTable.h"

#include "engine/tasks/Loop.h"
#include "level/LevelNews.h"
#include "level/Manager.h"
#include "level/benches/Bench.h"

COMPONENT(BenchTable)

void BenchTable::Init(Bench& bench) { myBench = &bench; }

bool BenchTable::IsFree() const { return isFree && IsReady(); }

Routine<> BenchTable::Maturation() {
  isReady = false;
  float seconds = myBench->PrepareOrder();
  LevelNews::Get().placeBusy.Raise(*this, seconds);
  co_await Seconds(seconds);
  isReady = true;
  Manager::Get()->CheckWorkersEmployees();
}
