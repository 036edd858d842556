#include "engine/base/Cipher.h"

#include <memory>
#include <stdexcept>

#include <openssl/evp.h>
#include <openssl/rand.h>

namespace {

struct FreeContext {
  void operator()(EVP_CIPHER_CTX* context) const { EVP_CIPHER_CTX_free(context); }
};

void Check(int result, const char* what) {
  if (result != 1) throw std::runtime_error(what);
}

const unsigned char* Raw(std::string_view text) {
  return reinterpret_cast<const unsigned char*>(text.data());
}

std::string Digest(std::string_view text, const EVP_MD* kind) {
  unsigned char digest[EVP_MAX_MD_SIZE];
  unsigned int length = 0;
  Check(EVP_Digest(text.data(), text.size(), digest, &length, kind, nullptr), "the digest failed");
  std::string hex;
  for (unsigned int i = 0; i < length; ++i) {
    hex += "0123456789abcdef"[digest[i] >> 4];
    hex += "0123456789abcdef"[digest[i] & 15];
  }
  return hex;
}

}  // namespace

Bytes EncryptAes256(std::string_view plain, std::string_view key) {
  std::unique_ptr<EVP_CIPHER_CTX, FreeContext> context(EVP_CIPHER_CTX_new());
  Check(EVP_EncryptInit_ex(context.get(), EVP_aes_256_ecb(), nullptr, Raw(key), nullptr),
        "the key does not fit");
  Bytes cipher(plain.size() + 16);
  int length = 0, last = 0;
  Check(EVP_EncryptUpdate(context.get(), cipher.data(), &length, Raw(plain), int(plain.size())),
        "enciphering failed");
  Check(EVP_EncryptFinal_ex(context.get(), cipher.data() + length, &last), "enciphering failed");
  cipher.resize(size_t(length + last));
  return cipher;
}

std::string DecryptAes256(const Bytes& cipher, std::string_view key) {
  std::unique_ptr<EVP_CIPHER_CTX, FreeContext> context(EVP_CIPHER_CTX_new());
  Check(EVP_DecryptInit_ex(context.get(), EVP_aes_256_ecb(), nullptr, Raw(key), nullptr),
        "the key does not fit");
  std::string plain(cipher.size() + 16, '\0');
  auto* out = reinterpret_cast<unsigned char*>(plain.data());
  int length = 0, last = 0;
  Check(EVP_DecryptUpdate(context.get(), out, &length, cipher.data(), int(cipher.size())),
        "this is not enciphered");
  Check(EVP_DecryptFinal_ex(context.get(), out + length, &last), "this is not enciphered under this key");
  plain.resize(size_t(length + last));
  return plain;
}

std::string Md5Hex(std::string_view text) { return Digest(text, EVP_md5()); }
std::string Sha256Hex(std::string_view bytes) { return Digest(bytes, EVP_sha256()); }

Bytes SecureRandomBytes(size_t count) {
  Bytes bytes(count);
  Check(RAND_bytes(bytes.data(), int(count)), "no randomness");
  return bytes;
}
