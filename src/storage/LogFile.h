// Keeps what this run logs in "log.txt" and what the run before logged in "prev_log.txt". The file doesn't
// grow beyond 5 MiB: the newest entries then take the place of the oldest, and a mark follows the newest one.
#pragma once
#include <cstdint>
#include <fstream>
#include <string>
#include <string_view>

class LogFile {
 public:
  static constexpr int64_t kMaxBytesCount = 5 * 1024 * 1024;

  LogFile(const std::string& folder, std::string helloMessage)
      : filePath(PathIn(folder)), filePathPrev(PathPrevIn(folder)), helloMessage(std::move(helloMessage)) {}

  static std::string PathIn(const std::string& folder) { return folder + "/log.txt"; }
  static std::string PathPrevIn(const std::string& folder) { return folder + "/prev_log.txt"; }

  // What can't be written is lost without a word: the word would come here.
  void Write(std::string_view entry);

 private:
  void Open();
  void Append(std::string_view text);

  std::string filePath, filePathPrev, helloMessage;
  bool filesChanged = false;
  std::ofstream file;
};
