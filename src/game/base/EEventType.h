#pragma once
#include <cstdint>

// The kinds of main events. Default is the main game too.
enum class EEventType : uint8_t { None, Default, StoryMode, Progress };
