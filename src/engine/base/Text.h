// Texts are UTF-8 everywhere. Some stored formats count in UTF-16 units; these helpers do that.
#pragma once
#include <string>
#include <string_view>
#include <vector>

size_t Utf16Length(std::string_view text);
// The text without its first, or last, so many UTF-16 units. Throws std::out_of_range where it is shorter.
std::string_view DropUtf16Start(std::string_view text, size_t units);
std::string_view DropUtf16End(std::string_view text, size_t units);

// Every ill-formed sequence becomes U+FFFD.
std::string ToValidUtf8(std::string_view bytes);

std::vector<std::string> Split(std::string_view text, char separator);
std::string Replace(std::string text, std::string_view what, std::string_view with);

// Replaces {0}, {1}, ... by the values; {{ and }} stand for single braces. For texts that are known only at
// run time. Throws std::out_of_range where the text asks for more values than there are.
std::string Compose(std::string_view form, const std::vector<std::string>& values);
