// Fetches the values from a file that somebody edits: OutsideWorld names it.
#pragma once
#include "engine/device/KeptRecord.h"
#include "services/RemoteConfiguration.h"

class LocalRemoteConfiguration : public RemoteConfiguration {
 public:
  Task<Outcome<>> Fetch(double oldestInSeconds) override;
  Task<> Activate() override;
  double LastFetchTime() const override { return record->fetchTime; }
  const std::map<std::string, std::string>& Values() const override { return record->active; }
  Task<Outcome<std::string>> InstallationToken() override;

 private:
  struct Record {
    double fetchTime = 0;
    std::map<std::string, std::string> active, fetched;
    FIELDS(fetchTime, active, fetched)
  };
  KeptRecord<Record> record{"services/remote-configuration.json"};
};
