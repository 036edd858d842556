#pragma once
#include <string>

#include "engine/tasks/Task.h"

// Chooses the content host of this run and gets its newest catalogue, once. After a failure the next download
// tries again.
class RemoteCatalogActionsContext {
 public:
  Task<> CheckForCatalogUpdates();          // ends at once while another call is at it
  void CheckAgain() { isUpdated = false; }  // the host has gone, or has published something else
  bool IsUpdated() const { return isUpdated; }
  bool IsUpdating() const { return isUpdating; }

 private:
  Task<> CheckCDNUrl();
  std::string EditWebUrl(const std::string& address) const;
  static void EditWebRequestUrl(std::string& url);

  std::string cdnUrl;
  bool isUpdated = false, isUpdating = false;
};
