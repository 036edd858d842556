// Standard ciphers and digests over OpenSSL.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

using Bytes = std::vector<uint8_t>;

// AES with a key of 32 bytes, ECB mode, PKCS7 padding. Decrypting throws std::runtime_error on anything else.
Bytes EncryptAes256(std::string_view plain, std::string_view key);
std::string DecryptAes256(const Bytes& cipher, std::string_view key);

std::string Md5Hex(std::string_view text);  // lower-case hexadecimal
std::string Sha256Hex(std::string_view bytes);
Bytes SecureRandomBytes(size_t count);
std::string MakeUniqueId();  // 32 hexadecimal digits that come on no device again

// Signatures tell who wrote a text. Keys and signatures are Base64.
std::string MakePrivateKey();
std::string PublicKeyOf(const std::string& privateKey);
std::string Sign(std::string_view text, const std::string& privateKey);
bool IsSignedBy(std::string_view text, const std::string& signature, const std::string& publicKey);
