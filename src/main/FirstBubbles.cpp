#include "main/FirstBubbles.h"

#include "level/LevelNews.h"
#include "level/benches/Bench.h"

COMPONENT(FirstBubbles)

void FirstBubbles::OnCreate() {
  LevelNews::Get().benchClicked.Subscribe(
      this, [](Bench& bench) { bench.isOpened() ? bench.Upgrade() : bench.Install(); });
}
