// Asks once and keeps the answer.
#pragma once
#include "engine/device/KeptRecord.h"
#include "services/PrivacyConsent.h"

class LocalPrivacyConsent : public PrivacyConsent {
 public:
  Task<Outcome<>> Update() override;
  Task<Outcome<>> ShowFormIfRequired() override;
  bool AllowsAdvertising() const override { return record->allowsAdvertising.value_or(false); }
  bool AreOptionsRequired() const override { return record->allowsAdvertising.has_value(); }
  Task<Outcome<>> ShowOptions() override;
  void Reset() override;

 private:
  struct Record {
    std::optional<bool> allowsAdvertising;  // nothing: not asked yet
    FIELDS(allowsAdvertising)
  };
  KeptRecord<Record> record{"services/privacy-consent.json"};
};
