#include "services/SignCommand.h"

#include "engine/base/Cipher.h"

std::string SignCommand(const std::string& path, int32_t timeStamp, const std::string& salt) {
  return Md5Hex(path + salt + std::to_string(timeStamp));
}
