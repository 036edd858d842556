// The signature by which the backend knows a command of this game.
#pragma once
#include <cstdint>
#include <string>

// 32 lowercase hexadecimal characters. The salt is a setting that both sides have.
std::string SignCommand(const std::string& path, int32_t timeStamp, const std::string& salt);
