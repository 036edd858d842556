#include <doctest/doctest.h>

#include "engine/base/Base64.h"
#include "engine/base/Cipher.h"
#include "engine/base/Run.h"
#include "services/Settings.h"
#include "storage/BaseUserData.h"

// {"id":7} under the key 0123456789abcdef0123456789abcdef, as an earlier version of the game wrote it.
static const std::string kRow =
    "KL36VK12MWzs8iXWZkvY0Ci9+lStdjFs7PIl1mZL2NAz46bMN6hOXnbuANk9KMYQ69Qmk4b+tcQicBxxoKdHDg==";

TEST_CASE("a record's row keeps its JSON, whatever it holds") {
  Run run;
  Settings::Get().rowKey = "0123456789abcdef0123456789abcdef";
  for (std::string json : {"{}", R"({"name":"```{7}}"})", R"({"name":"Zoë 日本 🍜"})"}) {
    CAPTURE(json);
    std::string row = BaseUserData::Encrypt(json);
    CHECK(BaseUserData::Decrypt(row) == json);
    CHECK(row != BaseUserData::Encrypt(json));
  }
  CHECK(BaseUserData::Decrypt(kRow) == R"({"id":7})");
}

TEST_CASE("a row's header is optional, but must tell a length") {
  Run run;
  auto read = [](const std::string& plain) {
    return BaseUserData::Decrypt(
        ToBase64(EncryptAes256(std::string(32, 'x') + plain, Settings::Get().rowKey)));
  };
  CHECK(read(R"({"id":7})") == R"({"id":7})");
  CHECK(read(R"(```{0}{"id":7})") == R"({"id":7})");
  for (std::string plain : {"```{7", "```{}{}", "```{1x}{}~", "```{9}{}", "```"}) {
    CAPTURE(plain);
    CHECK_THROWS(read(plain));
  }
}

TEST_CASE("a row under another key is refused") {
  Run run;
  Settings::Get().rowKey = "ffffffffffffffffffffffffffffffff";
  CHECK_THROWS(BaseUserData::Decrypt(kRow));  // of other rows, one in 256 would seem to be whole
  CHECK_THROWS(BaseUserData::Decrypt("{}"));
}
