#pragma once
#include "modules/ios_support/IWipeAccountNetworkCommand.h"
#include "modules/network_transport/INetworkTransportTools.h"

struct DeleteAccountMessageRequest {
  std::string uid;
  FIELDS(uid)
};

class WipeAccountNetworkCommand : public IWipeAccountNetworkCommand {
 public:
  explicit WipeAccountNetworkCommand(INetworkTransportTools& networkTransportTools)
      : networkTransportTools(networkTransportTools) {}

  Task<> Send() override;

 private:
  INetworkTransportTools& networkTransportTools;
};
