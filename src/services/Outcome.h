// What an outside service answers: the value, or in words why there is none.
#pragma once
#include <expected>
#include <string>

#include "engine/tasks/Task.h"

template <class T = void>
using Outcome = std::expected<T, std::string>;
