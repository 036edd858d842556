// Tells which campaign brought a player, and what the player has been worth since.
#pragma once
#include "services/NamedValue.h"

struct AdRevenue {
  std::string network;
  std::string currency = "USD";
  double amount = 0;
};

class Attribution {
 public:
  static Attribution& Get();
  virtual ~Attribution() = default;

  virtual void ObservePurchases() = 0;  // from now on reports by itself what the platform's store sells
  virtual void Start() = 0;
  virtual void SetUserId(std::string id) = 0;
  virtual std::string DeviceId() = 0;  // by which the service knows this installation
  virtual void Send(std::string event, NamedValues values = {}) = 0;
  virtual void SendAdRevenue(AdRevenue revenue, NamedValues values = {}) = 0;
};
