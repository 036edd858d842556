// How a lower layer asks a higher one. It declares what it asks as a struct of virtual functions whose own
// bodies are the answers while nobody is there to give better ones; the higher layer derives from the struct
// and fills its place.
//
//   struct EventSchedule {  // below
//     virtual bool IsStoryMod() { return false; }
//   };
//   if (Upward<EventSchedule>::Get().IsStoryMod()) ...
//
//   struct EventScheduleController : EventSchedule {  // above
//     EventScheduleController() { Upward<EventSchedule>::Fill(this); }
//   };
#pragma once
#include "engine/base/Run.h"

template <class I>
class Upward {
 public:
  static I& Get() {
    auto& place = Run::Get<Place>();
    return place.filled ? *place.filled : place.blank;
  }
  static void Fill(I* answers) { Run::Get<Place>().filled = answers; }

 private:
  struct Place {
    I blank;
    I* filled = nullptr;
  };
};
