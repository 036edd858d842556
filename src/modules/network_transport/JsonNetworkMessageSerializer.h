#pragma once
#include "engine/base/Json.h"
#include "modules/network_transport/INetworkMessageSerializer.h"

struct JsonNetworkMessageSerializer : INetworkMessageSerializer {
  std::string Serialize(const NetworkCommand& command) const override {
    return ToJson(command, JsonMapping::General);
  }
  NetworkCommand Deserialize(const std::string& bytes) const override {
    return FromJson<NetworkCommand>(bytes, JsonMapping::General);
  }
};
