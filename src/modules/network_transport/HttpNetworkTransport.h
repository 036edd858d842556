#pragma once
#include <map>
#include <memory>

#include "modules/network_transport/INetworkMessageSerializer.h"
#include "modules/network_transport/INetworkTransport.h"
#include "modules/network_transport/ServerUrls.h"

struct HttpResponse;

class HttpNetworkTransport : public INetworkTransport {
 public:
  static constexpr int DefaultTimeout = 15;  // seconds

  HttpNetworkTransport();  // started, to the game's backend
  HttpNetworkTransport(INetworkMessageSerializer& serializer, const std::vector<HttpUrlsInfo>& urls,
                       bool autoStart);

  NetworkTransportStates State() const override;
  bool Start() override;
  bool Stop() override;
  Task<NetworkCommandResult> Send(NetworkCommand command) override;

 private:
  NetworkCommandResult ReadResult(const HttpResponse& response) const;

  INetworkMessageSerializer& serializer;
  std::map<NetworkCommandDestination, std::string> urls;
  std::unique_ptr<CancellationSource> stopTokenSource;  // while it is started
};
