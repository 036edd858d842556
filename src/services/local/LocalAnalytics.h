#pragma once
#include "services/Analytics.h"

class LocalAnalytics : public Analytics {
 public:
  Task<Outcome<>> Start() override;
  bool IsReady() const override { return isReady; }
  void SetUserId(std::string id) override { user = std::move(id); }
  void Send(std::string event, NamedValues values) override;

 private:
  bool isReady = false;
  std::string user;
};
