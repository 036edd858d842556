#include "engine/base/Files.h"

#include <atomic>
#include <filesystem>
#include <fstream>

#include <unistd.h>

#include "engine/base/Log.h"

static constexpr std::string_view kUnfinished = ".unfinished";

std::optional<std::string> ReadFile(const std::string& path) {
  std::error_code failure;
  auto size = std::filesystem::file_size(path, failure);
  if (failure) return {};
  std::string bytes(size, '\0');
  std::ifstream file(path, std::ios::binary);
  file.read(bytes.data(), std::streamsize(size));
  if (!file) return {};
  return bytes;
}

bool WriteFile(const std::string& path, std::string_view bytes) {
  std::error_code failure;
  auto folder = std::filesystem::path(path).parent_path();
  if (!folder.empty()) std::filesystem::create_directories(folder, failure);
  static std::atomic<int> count = 0;
  std::string unfinished = path + fmt::format(".{}-{}{}", getpid(), ++count, kUnfinished);
  std::ofstream file(unfinished, std::ios::binary);
  file.write(bytes.data(), std::streamsize(bytes.size()));
  file.close();
  if (file) std::filesystem::rename(unfinished, path, failure);
  if (file && !failure) return true;
  Log::Error("{} can't be written", path);
  std::filesystem::remove(unfinished, failure);
  return false;
}

void RemoveUnfinishedFiles(const std::string& folder) {
  std::error_code failure;
  auto options = std::filesystem::directory_options::skip_permission_denied;  // one may be root's own
  for (auto& entry : std::filesystem::recursive_directory_iterator(folder, options, failure)) {
    if (entry.path().native().ends_with(kUnfinished)) std::filesystem::remove(entry, failure);
  }
}
