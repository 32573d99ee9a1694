#pragma once
#include "scene/page/words.h"

namespace page {
// Of a list of their ids: "Wei Zhong, Lu Ban".
inline std::string ministerNames(const Value& ids) {
    std::string names;
    for (const Value& id : ids.items()) names += (names.empty() ? "" : ", ") + ministerName(id);
    return names;
}
}
