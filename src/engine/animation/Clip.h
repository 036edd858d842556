// A clip is a short piece of movement: curves for named properties, and operations called at its moments.
#pragma once
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/Curve.h"

struct Clip {
  struct Track {
    std::string property;  // "alpha", or "head.turnX" for a part of a figure
    Curve curve;           // over the clip's length, from 0 to 1
  };
  struct Moment {
    float at;          // 0 is the clip's start, 1 its end
    std::string call;  // an operation, as in "Skip(4)"
  };

  std::string name;
  float seconds = .2f;
  bool loops = false;
  bool beginsAnywhere = false;  // in its loop, so that a crowd doesn't move in step
  std::vector<Track> tracks;
  std::vector<Moment> moments;  // in their order
  // Brothers start one after the other, this long apart; the last of many start together.
  float secondsEach = 0;
  int mostInTurn = 0;

  void SetTrack(std::string property, Curve curve);
  void AddMoment(float at, std::string call);
};

using Clips = std::map<std::string, Clip, std::less<>>;

// The motions that the look names, from the part "motion" of look/tokens.json.
Clips ReadNamedMotions(std::string_view tokens);
