// What belongs together, on one line: "Wei Zhong, Lu Ban".
#pragma once
#include "scene/page/words.h"

#include <functional>

namespace page {
// Items of which nothing is told are left out.
inline std::string listed(const Value& items, const std::function<std::string(const Value& item)>& tell) {
    std::string line;
    for (const Value& item : items.items())
        if (const std::string told = tell(item); !told.empty()) line += (line.empty() ? "" : ", ") + told;
    return line;
}

inline std::string ministerNames(const Value& ids) { return listed(ids, ministerName); }
}
