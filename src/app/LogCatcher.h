#pragma once
#include <optional>

#include "app/ThreadDataTransfer.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/objects/Scene.h"
#include "storage/LogFile.h"

// Writes all that is logged into a file, which the player can send to us.
class LogCatcher : public Component, public Published<LogCatcher> {
 public:
  static void Create();

  void OnCreate() override;
  void HandleLog(const std::string& logString, const std::string& stackTrace, LogEntry::Level type);

  // A whole log file, also while it is being written; nothing if there is none.
  static std::optional<std::string> LoadFileLog(const std::string& fileName) { return ReadFile(fileName); }

 private:
  std::optional<LogFile> file;  // belongs to the queue's thread
  ThreadDataTransfer<std::string> sendQueue{false};
};
