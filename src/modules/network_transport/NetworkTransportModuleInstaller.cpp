#include "modules/ModuleInstaller.h"
#include "modules/network_transport/HttpNetworkTransport.h"
#include "modules/network_transport/JsonNetworkMessageSerializer.h"
#include "modules/network_transport/NetworkErrorHandlerService.h"
#include "modules/network_transport/NetworkMessagesQueueProvider.h"
#include "modules/network_transport/SequenceNetworkMessagesQueue.h"

class NetworkTransportTools : public INetworkTransportTools {
 public:
  explicit NetworkTransportTools(INetworkMessagesQueueProvider& queues) : queues(queues) {}

 private:
  void Send(NetworkCommand command, Callback callback, bool needResend) override {
    auto& queue = queues.GetNetworkMessagesQueueByCommandDestination(command.Destination);
    queue.Send({needResend, std::move(command), std::move(callback)});
  }
  INetworkMessagesQueueProvider& queues;
};

struct NetworkTransportModuleInstaller : ModuleInstaller {
  void InstallInternalBindings(Container& container) override {
    using enum Creation;
    constexpr auto kGame = NetworkCommandDestination::Game;
    constexpr auto kGameQueue = NetworkMessagesQueueType::Game;
    container.BindOnlyInterfaces<HttpNetworkTransport, INetworkTransport>(
        ForEachConsumer, std::vector<HttpUrlsInfo>{{kGame, ServerUrls::Game()}}, true);
    container.BindOnlyInterfaces<JsonNetworkMessageSerializer, INetworkMessageSerializer>(Eager);
    container.BindOnlyInterfaces<NetworkMessagesQueueProvider, INetworkMessagesQueueProvider>(
        Eager, NetworkMessagesQueueProvider::QueueTypes{{kGame, kGameQueue}});
    container.BindOnlyInterfaces<SequenceNetworkMessagesQueue, INetworkMessagesQueue>(Eager, kGameQueue);
    container.BindOnlyInterfaces<NetworkErrorHandlerService, INetworkErrorHandlerService>(Eager);
  }
  void InstallExternalBindings(Container& container) override {
    container.BindOnlyInterfaces<NetworkTransportTools, INetworkTransportTools>();
  }
};
const ModuleInjectAttribute<NetworkTransportModuleInstaller> kModule(Module::NetworkTransport);
