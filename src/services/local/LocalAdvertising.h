// Plays advertisements that consist of waiting: they are loaded, cover the game, and can be left early.
#pragma once
#include <map>
#include <set>

#include "engine/tasks/Routine.h"
#include "services/Advertising.h"

class LocalAdvertising : public Advertising {
 public:
  Task<Outcome<>> Start() override;
  void SetUserId(std::string id) override;
  void Load(AdFormat format, std::string unit) override;
  bool IsReady(const std::string& unit) const override { return ready.contains(unit); }
  Task<Outcome<Advertisement>> Show(std::string unit, std::string placement) override;

 private:
  Routine<> Fetch(AdFormat format, std::string unit);

  bool isStarted = false, isPlaying = false;
  int fetched = 0;
  std::set<std::string> loading;
  std::map<std::string, Advertisement> ready;  // by unit
  Routines routines;
};
