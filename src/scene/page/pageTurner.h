// The last row of a list that the server hands out page by page. The tab's `fetch` asks for page `*number`.
#pragma once
#include "scene/page/Page.h"

namespace page {
inline void showPageTurner(Sheet& sheet, const std::shared_ptr<int>& number, bool isFull) {
    if (*number == 1 && !isFull) return;
    const auto turn = [number](int by) {
        return [number, by](const Done& done) { done.thenFetchWith(number, *number + by)(); };
    };
    sheet.row({.title = common("PAGE_NUMBER", {{"{num}", *number}}),
        .actions = {{.label = common("PREVIOUS_PAGE"),
                        .run = turn(-1),
                        .style = Action::plain,
                        .refusal = *number > 1 ? "" : common("FIRST_PAGE")},
            {.label = common("NEXT_PAGE"),
                .run = turn(1),
                .style = Action::plain,
                .refusal = isFull ? "" : words("TIPS", "NOT_MORE")}}});
}
}
