#include "level/benches/BenchTable.h"

#include "engine/animation/Animator.h"
#include "engine/tasks/Loop.h"
#include "level/LevelNews.h"
#include "level/Manager.h"
#include "level/benches/Bench.h"
#include "level/benches/BenchTableView.h"

COMPONENT(BenchTable)

void BenchTable::Init(Bench& bench) { myBench = &bench; }

bool BenchTable::IsFree() const { return isFree && IsReady(); }

// The machine stands empty until it must begin; if there is too little time, it hurries.
Routine<> BenchTable::Maturation() {
  isReady = false;
  float seconds = myBench->PrepareOrder(), work = myBench->Data().animationTime;
  LevelNews::Get().placeBusy.Raise(*this, seconds);
  Ref<Animator> machine = &Animator::Of(*myView->Shown());
  if (0 < work && work < seconds) {
    machine->SetBool("Empty", true);
    co_await Seconds(seconds - work);
    machine->SetBool("Empty", false);
    seconds = work;
  }
  machine->SetFloat("Speed", work > 0 ? work / seconds : 1);
  machine->SetBool("Start", true);
  co_await Seconds(seconds);
  machine->SetBool("Start", false);
  isReady = true;
  Manager::Get()->CheckWorkersEmployees();
}
