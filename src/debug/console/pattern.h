// The small pattern language of the item filter: ^ and $ at the ends, "." for any byte, sets in [], the classes %a %d %l
// %p %s %u %w %x (in capitals: all others), % before a sign for the sign itself, and * + ? - after any of these.
#pragma once
#include <string_view>

namespace console {
bool containsMatch(std::string_view text, std::string_view pattern);    // a broken pattern finds nothing
}
