#include "services/SignCommand.h"

#include <span>

#include <fmt/format.h>
#include <openssl/evp.h>

std::string SignCommand(const std::string& path, int32_t timeStamp, const std::string& salt) {
  std::string text = path + salt + std::to_string(timeStamp);
  unsigned char digest[EVP_MAX_MD_SIZE];
  unsigned length = 0;
  EVP_Digest(text.data(), text.size(), digest, &length, EVP_md5(), nullptr);
  return fmt::format("{:02x}", fmt::join(std::span(digest, length), ""));
}
