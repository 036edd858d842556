// A cook of a progress event. He rests at his station until a guest wants what lies there, and brings it all.
// Where tracks lead to the station, he rides back over them when he goes to rest.
#pragma once
#include "level/people/Worker.h"

class BenchProgressEvent;

class ProgressEventWorker : public Worker {
 public:
  Ref<BenchProgressEvent> myBench;  // none until one is there for him

  void Serve(BenchProgressEvent& bench);

 protected:
  Routine<> GoToBench() override;
  Routine<> CookOrder() override;
  void GiveOrderToCustomer() override;
  Routine<> GoChillInternal() override;
  void TryStopChill() override;

 private:
  Routine<> ReturnOverTracks();

  bool isAway = false;  // the tracks lie between him and his station
  bool isRiding = false;
};
