#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

std::string ToBase64(const std::vector<uint8_t>& bytes);
// Throws std::runtime_error where the text is no Base64.
std::vector<uint8_t> FromBase64(std::string_view text);
