#include "storage/LogFile.h"

#include <filesystem>
#include <utility>

static constexpr std::string_view kSeparator = "\r\n####\r\n\r\n";

void LogFile::Write(std::string_view entry) {
  if (!file.is_open()) Open();
  Append(entry);
}

void LogFile::Open() {
  std::error_code failure;
  std::filesystem::create_directories(std::filesystem::path(filePath).parent_path(), failure);
  if (!std::exchange(filesChanged, true)) {
    std::filesystem::remove(filePathPrev, failure);
    std::filesystem::rename(filePath, filePathPrev, failure);
  }
  file.open(filePath, std::ios::binary);
  Append(helloMessage);
}

void LogFile::Append(std::string_view text) {
  file.clear();  // after a full disk it may go on
  int64_t position = file.tellp();
  if (position >= kMaxBytesCount) {
    file.seekp(std::streamoff(helloMessage.size()));
  } else if (position > 0) {
    file.seekp(position - std::streamoff(kSeparator.size()));
  }
  file << text << "\r\n" << kSeparator << std::flush;
}
