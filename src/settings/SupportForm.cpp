#include "settings/SupportForm.h"

#include <algorithm>

#include <hb.h>

#include "engine/base/Text.h"

namespace {

constexpr std::string_view kNoWord = "1 !\"#%&'()*,-./:;?@[\\]_{}";

// One sign for each of the text: a for letters, 1 for digits, a blank, ! for punctuation and ~ for the rest.
// Other ASCII stays as it is.
std::string KindsOf(const std::string& text) {
  auto* signs = hb_buffer_create();
  hb_buffer_add_utf8(signs, text.data(), int(text.size()), 0, int(text.size()));
  unsigned count = 0;
  auto* sign = hb_buffer_get_glyph_infos(signs, &count);
  std::string kinds;
  for (; count > 0; --count, ++sign) {
    const auto kind = hb_unicode_general_category(hb_unicode_funcs_get_default(), sign->codepoint);
    if (kind >= HB_UNICODE_GENERAL_CATEGORY_LOWERCASE_LETTER &&
        kind <= HB_UNICODE_GENERAL_CATEGORY_UPPERCASE_LETTER) {
      kinds += 'a';
    } else if (kind >= HB_UNICODE_GENERAL_CATEGORY_DECIMAL_NUMBER &&
               kind <= HB_UNICODE_GENERAL_CATEGORY_OTHER_NUMBER) {
      kinds += '1';
    } else if (kind >= HB_UNICODE_GENERAL_CATEGORY_LINE_SEPARATOR || sign->codepoint < ' ') {
      kinds += ' ';
    } else if (sign->codepoint < 128) {
      kinds += char(sign->codepoint);
    } else {
      const bool isPunctuation = kind >= HB_UNICODE_GENERAL_CATEGORY_CONNECT_PUNCTUATION &&
                                 kind <= HB_UNICODE_GENERAL_CATEGORY_OPEN_PUNCTUATION;
      kinds += isPunctuation ? '!' : '~';
    }
  }
  hb_buffer_destroy(signs);
  return kinds;
}

bool IsInWord(char kind) { return !kNoWord.contains(kind); }

}  // namespace

bool SupportForm::IsDescription(const std::string& text) {
  if (Utf16Length(text) > maxDescriptionSymbolsCount) return false;
  const auto kinds = KindsOf(text);
  auto isWord = [](char first, char second) { return IsInWord(first) && IsInWord(second); };
  return std::ranges::adjacent_find(kinds, isWord) != kinds.end();
}

// ann.lee+games@mail.example.com
bool SupportForm::IsMail(const std::string& address) {
  const auto kinds = KindsOf(address);
  const size_t at = kinds.find('@'), dot = kinds.rfind('.');
  return at != kinds.npos && dot != kinds.npos && at > 0 && dot > at + 1 && kinds.size() > dot + 2 &&
         kinds.find_first_not_of("a1._%+-") == at && kinds.find_first_not_of("a1.-", at + 1) == kinds.npos &&
         kinds.find_first_not_of('a', dot + 1) == kinds.npos;
}
