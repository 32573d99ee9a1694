#pragma once
#include "scene/page/Row.h"
#include "scene/page/words.h"
#include "tools/displayNames.h"

namespace page {
// Of one of those that `personRankRows` gives: the name, the score and the server.
inline Row personRankRow(const Value& row) {
    return {.icon = Icon::player(row),
        .title = row[1].text(common("NAMELESS")),
        .detail = getServerName(row[3]),
        .note = amount(row[2])};
}
}
