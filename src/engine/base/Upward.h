// How a lower layer asks a higher one. It declares what it asks of one owner as a struct of virtual functions
// whose own bodies are the answers while nobody is there to give better ones. Whoever derives from the struct
// answers from its making to its end.
//
//   struct Boosts : Upward<Boosts> {  // below
//     virtual bool IsAdBoostActive() { return false; }
//   };
//   if (Boosts::Get().IsAdBoostActive()) ...
//
//   class BoostController : public Boosts {  // above
//     bool IsAdBoostActive() override;
//   };
//
// An answer that should have had an effect logs that nobody was there.
#pragma once
#include "engine/base/Run.h"

template <class I>
class Upward {
 public:
  static I& Get() {
    if (auto* answers = Run::Get<Place>().answers) return static_cast<I&>(*answers);
    static Blank blank;
    return blank;
  }

 protected:
  Upward() { Run::Get<Place>().answers = this; }
  Upward(const Upward&) = delete;
  virtual ~Upward() { Leave(); }

 private:
  struct Place {
    Upward* answers = nullptr;
  };
  struct Blank : I {
    Blank() { this->Leave(); }
  };
  void Leave() {
    if (Run::IsOn() && Run::Get<Place>().answers == this) Run::Get<Place>().answers = nullptr;
  }
};
