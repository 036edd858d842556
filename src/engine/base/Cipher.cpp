#include "engine/base/Cipher.h"

#include <memory>
#include <stdexcept>

#include <fmt/core.h>
#include <openssl/evp.h>
#include <openssl/rand.h>
#include <openssl/x509.h>

#include "engine/base/Base64.h"

namespace {

struct FreeContext {
  void operator()(EVP_CIPHER_CTX* context) const { EVP_CIPHER_CTX_free(context); }
};

void Check(int result, const char* what) {
  if (result != 1) throw std::runtime_error(what);
}

struct FreeKey {
  void operator()(EVP_PKEY* key) const { EVP_PKEY_free(key); }
};
struct FreeDigest {
  void operator()(EVP_MD_CTX* context) const { EVP_MD_CTX_free(context); }
};
using Key = std::unique_ptr<EVP_PKEY, FreeKey>;
using DigestContext = std::unique_ptr<EVP_MD_CTX, FreeDigest>;

// The kinds of keys differ in whether the text is digested first.
const EVP_MD* DigestFor(EVP_PKEY* key) { return EVP_PKEY_is_a(key, "RSA") ? EVP_sha1() : nullptr; }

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

const EVP_CIPHER* Aes256() {
  static const EVP_CIPHER* found = EVP_CIPHER_fetch(nullptr, "AES-256-ECB", nullptr);  // takes time
  return found;
}

}  // namespace

Bytes EncryptAes256(std::string_view plain, std::string_view key) {
  std::unique_ptr<EVP_CIPHER_CTX, FreeContext> context(EVP_CIPHER_CTX_new());
  Check(EVP_EncryptInit_ex(context.get(), Aes256(), nullptr, Raw(key), nullptr), "the key does not fit");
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
  Check(EVP_DecryptInit_ex(context.get(), Aes256(), nullptr, Raw(key), nullptr), "the key does not fit");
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

std::string MakeUniqueId() {
  std::string id;
  for (uint8_t byte : SecureRandomBytes(16)) id += fmt::format("{:02x}", byte);
  return id;
}

static std::string ToText(const EVP_PKEY* key, int (*write)(const EVP_PKEY*, unsigned char**)) {
  int length = key ? write(key, nullptr) : 0;
  if (length <= 0) throw std::runtime_error("making a key failed");
  Bytes bytes(static_cast<size_t>(length));
  auto* start = bytes.data();
  write(key, &start);
  return ToBase64(bytes);
}

std::string MakePrivateKey() {
  Key key(EVP_PKEY_Q_keygen(nullptr, nullptr, "ED25519"));
  return ToText(key.get(), i2d_PrivateKey);
}

static Key ReadPrivateKey(const std::string& privateKey) {
  auto bytes = FromBase64(privateKey);
  const unsigned char* start = bytes.data();
  Key key(d2i_AutoPrivateKey(nullptr, &start, long(bytes.size())));
  if (!key) throw std::runtime_error("not a private key");
  return key;
}

std::string PublicKeyOf(const std::string& privateKey) {
  return ToText(ReadPrivateKey(privateKey).get(), i2d_PUBKEY);
}

std::string Sign(std::string_view text, const std::string& privateKey) {
  auto key = ReadPrivateKey(privateKey);
  DigestContext context(EVP_MD_CTX_new());
  Check(EVP_DigestSignInit(context.get(), nullptr, DigestFor(key.get()), nullptr, key.get()),
        "signing failed");
  size_t length = 0;
  Check(EVP_DigestSign(context.get(), nullptr, &length, Raw(text), text.size()), "signing failed");
  Bytes signature(length);
  Check(EVP_DigestSign(context.get(), signature.data(), &length, Raw(text), text.size()), "signing failed");
  signature.resize(length);
  return ToBase64(signature);
}

bool IsSignedBy(std::string_view text, const std::string& signature, const std::string& publicKey) {
  try {
    auto keyBytes = FromBase64(publicKey), signatureBytes = FromBase64(signature);
    const unsigned char* start = keyBytes.data();
    Key key(d2i_PUBKEY(nullptr, &start, long(keyBytes.size())));
    DigestContext context(EVP_MD_CTX_new());
    return key &&
           EVP_DigestVerifyInit(context.get(), nullptr, DigestFor(key.get()), nullptr, key.get()) == 1 &&
           EVP_DigestVerify(context.get(), signatureBytes.data(), signatureBytes.size(), Raw(text),
                            text.size()) == 1;
  } catch (const std::exception&) {
    return false;  // no Base64
  }
}
