// A clock over somebody at work, or over a place that cooks by itself. It fills until the job is done.
#pragma once
#include "engine/ui/Picture.h"
#include "hud/bubbles/BaseBubble.h"

class BenchTable;
class Worker;

class WorkerEmploymentBubble : public BaseBubble {
 public:
  static void Show(Worker& worker, float seconds);
  static void Show(BenchTable& place, float seconds);

  void OnFrame() override;

  Ref<Picture> progress;
  FIELDS(progress)

 private:
  void StartProgress(float seconds);
  double start = 0;
  float _time = 0;
};
