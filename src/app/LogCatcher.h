#pragma once
#include <optional>

#include "app/ThreadDataTransfer.h"
#include "engine/base/Log.h"
#include "engine/objects/Scene.h"
#include "storage/LogFile.h"

// Writes all that is logged into a file, which the player can send to us.
class LogCatcher : public Component, public Published<LogCatcher> {
 public:
  static void Create();

  void OnCreate() override;
  void HandleLog(const LogEntry& entry);

 private:
  std::optional<LogFile> file;  // belongs to the queue's thread
  std::optional<ThreadDataTransfer<std::string>> sendQueue;
};
