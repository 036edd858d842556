// What the game may know of its device.
#pragma once
#include <optional>
#include <string>

#include "engine/base/Run.h"

class DeviceInfo {
 public:
  static DeviceInfo& Get() { return Run::Get<DeviceInfo>(); }

  DeviceInfo();

  std::string language;  // of the system, with its country if known: "de", "fr-CA"
  std::string platform;
  std::string version;  // of the game, as the player reads it; the application sets it

  const std::string& Id();  // made at the first start and kept from then on

  // Numbers as people write them in the system's language: 1234.5 or 1234,5. Where a number must read the
  // same everywhere, engine/base/Numbers.h writes it.
  std::string NumberText(double value, int mostDecimals) const;
  std::optional<double> ParseNumber(std::string_view text) const;  // also "1,234.5" or "1.234,5"

 private:
  bool HasDecimalComma() const;
  std::string id;
};
