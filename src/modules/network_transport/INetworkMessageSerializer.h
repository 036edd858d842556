#pragma once
#include "modules/network_transport/NetworkCommand.h"

// Turns commands into what goes over the line, and back.
struct INetworkMessageSerializer {
  virtual ~INetworkMessageSerializer() = default;
  virtual std::string Serialize(const NetworkCommand& command) const = 0;
  virtual NetworkCommand Deserialize(const std::string& bytes) const = 0;  // throws where they can't be read
};
