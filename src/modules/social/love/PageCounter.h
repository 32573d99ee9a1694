// The page of a list that was last asked of the server.
#pragma once
#include <optional>

namespace love {
struct PageCounter {
    // The page to ask for, and where the counter goes back to.
    struct Turn {
        int page, ifEmpty, ifFailed;
    };
    Turn turn(std::optional<int> to) {    // none: the next one
        const int before = page;
        page = to.value_or(before + 1);
        return {page, to ? 1 : before, before};
    }

    int page = 1;
};
}
