#pragma once
#include "services/Analytics.h"

class LocalAnalytics : public Analytics {
 public:
  Task<Outcome<>> Start() override;
  void SetUserId(std::string id) override { user = std::move(id); }
  void Send(std::string event, NamedValues values) override;

 private:
  std::string user;
};
