#pragma once
#include "engine/base/Event.h"
#include "services/Attribution.h"

class LocalAttribution : public Attribution {
 public:
  void ObservePurchases() override;
  void Start() override { Send("launch", {}); }
  void SetUserId(std::string id) override { user = std::move(id); }
  std::string DeviceId() override;
  void Send(std::string event, NamedValues values) override;
  void SendAdRevenue(AdRevenue revenue, NamedValues values) override;

 private:
  std::string user;
  Subscription observing;
};
