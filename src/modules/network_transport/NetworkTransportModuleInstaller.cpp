#include "modules/ModuleInstaller.h"
#include "modules/network_transport/NetworkErrorHandlerService.h"

class NetworkTransportTools : public INetworkTransportTools {
 public:
  explicit NetworkTransportTools(SequenceNetworkMessagesQueue& queue) : queue(queue) {}

 private:
  void Send(NetworkCommand command, Callback callback, bool needResend) override {
    queue.Send({needResend, std::move(command), std::move(callback)});
  }
  SequenceNetworkMessagesQueue& queue;
};

struct NetworkTransportModuleInstaller : ModuleInstaller {
  void InstallInternalBindings(Container& container) override {
    container.Bind<SequenceNetworkMessagesQueue>();
    container.Bind<NetworkErrorHandlerService>(Creation::Eager);
  }
  void InstallExternalBindings(Container& container) override {
    container.BindOnlyInterfaces<NetworkTransportTools, INetworkTransportTools>();
  }
};
const ModuleInjectAttribute<NetworkTransportModuleInstaller> kModule(Module::NetworkTransport);
