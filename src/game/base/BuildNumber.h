#pragma once

namespace BuildNumber {
inline constexpr int Number = 265;
}
