#include "engine/device/HomeLock.h"

#include <cerrno>
#include <filesystem>

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

HomeLock::HomeLock(const std::string& home) {
  std::error_code failure;
  bool isNew = std::filesystem::create_directories(home, failure);
  if (isNew) std::filesystem::permissions(home, std::filesystem::perms::owner_all, failure);
  folder = open(home.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
  isTaken = folder >= 0 && flock(folder, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK;
}

HomeLock::~HomeLock() {
  if (folder >= 0) close(folder);
}
