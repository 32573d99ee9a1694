// For a page that opens with the answer to a request: that is asked for again on the next day, and whenever what the page
// depends on has changed. `first` gets what is still missing at the opening.
#pragma once
#include "scene/page/Page.h"

namespace page {
inline Deed fromNextDay(
    Deed fetch, Deed first = [](const Done& done) { done(); }) {
    return [fetch = std::move(fetch), first = std::move(first), isFirst = std::make_shared<bool>(true)](
               const Done& done) { (std::exchange(*isFirst, false) ? first : fetch)(done); };
}
}
