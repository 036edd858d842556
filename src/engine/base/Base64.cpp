#include "engine/base/Base64.h"

#include <stdexcept>

#include <openssl/evp.h>

std::string ToBase64(const std::vector<uint8_t>& bytes) {
  std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');
  int length =
      EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()), bytes.data(), int(bytes.size()));
  text.resize(size_t(length));
  return text;
}

std::vector<uint8_t> FromBase64(std::string_view text) {
  std::vector<uint8_t> bytes(text.size() / 4 * 3);
  int length = text.size() % 4
                   ? -1
                   : EVP_DecodeBlock(bytes.data(), reinterpret_cast<const unsigned char*>(text.data()),
                                     int(text.size()));
  if (length < 0) throw std::runtime_error("this is no Base64");
  // OpenSSL counts the padding as data.
  for (size_t i = text.size(); i > 0 && i + 2 > text.size() && text[i - 1] == '='; --i) --length;
  bytes.resize(size_t(length));
  return bytes;
}
