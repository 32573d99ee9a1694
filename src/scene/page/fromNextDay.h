// For a page that opens with the answer to a request: only the next day asks again.
#pragma once
#include "scene/page/Page.h"

namespace page {
inline Deed fromNextDay(Deed fetch) {
    return [fetch = std::move(fetch), isFirst = std::make_shared<bool>(true)](const Done& done) {
        if (std::exchange(*isFirst, false)) done();
        else fetch(done);
    };
}
}
