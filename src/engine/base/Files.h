// Whole files at once.
#pragma once
#include <optional>
#include <string>
#include <string_view>

std::optional<std::string> ReadFile(const std::string& path);  // nothing if it can't be read
// Makes missing folders. Another process sees the old file or the whole new one, never a part.
bool WriteFile(const std::string& path, std::string_view bytes);
// What writers left there that were killed. Nobody may be writing now.
void RemoveUnfinishedFiles(const std::string& folder);
