// What the goods on a station's table are worth, as long as some lie there.
#pragma once
#include "engine/ui/Text.h"
#include "hud/bubbles/BaseBubble.h"

class BenchTableProgressEvent;

class ProgressEventStacksBubble : public BaseBubble {
 public:
  static void Show(BenchTableProgressEvent& table);

  void OnFrame() override;

  Ref<Text> count;
  FIELDS(count)

 private:
  Ref<BenchTableProgressEvent> table;
};
