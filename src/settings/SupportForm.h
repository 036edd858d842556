// What the support can work with. All scripts of the world count.
#pragma once
#include <cstddef>
#include <string>

namespace SupportForm {

inline constexpr size_t maxDescriptionSymbolsCount = 300;  // UTF-16 units

bool IsDescription(const std::string& text);  // has words, and not too many
bool IsMail(const std::string& address);

}  // namespace SupportForm
