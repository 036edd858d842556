#include "ui/loader/FakeLoader.h"

#include "engine/tasks/Loop.h"
#include "engine/ui/ScreenRoot.h"
#include "engine/ui/Templates.h"

COMPONENT(FakeLoader)

static constexpr double kLoaderFadesIn = 0.3;

void FakeLoader::Show() { Templates::Get().Create("FakeLoader/FakeLoader", ScreenRoot::Get()); }

void FakeLoader::Hide() { StartRoutine(GoWhenCovered()); }

Routine<> FakeLoader::GoWhenCovered() {
  Owner().BringToFront();
  co_await Seconds(kLoaderFadesIn);
  Owner().Destroy();
}
