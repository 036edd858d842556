// What the game may know of its device.
#pragma once
#include <string>

class DeviceInfo {
 public:
  DeviceInfo();

  std::string language;  // of the system, with its country if known: "de", "fr-CA"
  std::string platform;
  std::string version;  // of the game, as the player reads it; the application sets it

  const std::string& Id();  // made at the first start and kept from then on

 private:
  std::string id;
};
