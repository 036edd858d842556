#include "storage/BaseUserData.h"

#include <random>
#include <stdexcept>

#include "engine/base/Base64.h"
#include "engine/base/Cipher.h"
#include "engine/base/Numbers.h"
#include "engine/base/Text.h"
#include "services/Settings.h"

std::string BaseUserData::Encrypt(std::string_view json) {
  std::string tail = GetSalt(endSaltLength);
  std::string plain = RandomString(startSaltLength);
  plain.append(saltIndiatior).append("{").append(std::to_string(Utf16Length(tail))).append("}");
  plain.append(json).append(tail);
  return ToBase64(EncryptAes256(plain, Settings::Get().rowKey));
}

std::string BaseUserData::Decrypt(std::string_view row) {
  std::string plain = ToValidUtf8(DecryptAes256(FromBase64(row), Settings::Get().rowKey));
  std::string_view rest = DropUtf16Start(plain, startSaltLength);
  if (!rest.starts_with(saltIndiatior)) return std::string(rest);

  size_t end = rest.find('}');
  auto tailLength = ParseNumber(Replace(std::string(rest.substr(0, end)), "```{", ""));
  if (end == rest.npos || !tailLength) throw std::runtime_error("the row's header tells no length");
  return std::string(DropUtf16End(rest.substr(end + 1), size_t(std::max(0., *tailLength))));
}

std::string BaseUserData::RandomString(int length) {
  static constexpr std::string_view kAlphabet =
      "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789!#$%&()*+,-./:";
  static_assert(kAlphabet.size() == 76);
  static std::minstd_rand random{std::random_device{}()};
  std::string text;
  for (int i = 0; i < length; ++i) text += kAlphabet[random() % kAlphabet.size()];
  return text;
}

std::string BaseUserData::GetSalt(int max) {
  static Bytes stock;  // a draw for each record would take longer than enciphering it
  std::string salt;
  while (int(salt.size()) < max) {
    if (stock.empty()) stock = SecureRandomBytes(4096);
    if (stock.back()) salt += char(stock.back());
    stock.pop_back();
  }
  return ToValidUtf8(salt);
}
