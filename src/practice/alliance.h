// The highest post in an alliance.
#pragma once

namespace practiceAlliance {
inline constexpr int leader = 4;
}
