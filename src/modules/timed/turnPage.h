// Lists that come page by page, and whose record tells which page was asked for last.
#pragma once
#include "engine/Callback.h"
#include "value/value.h"

#include <functional>

struct TurnedPage {
    Value page;                      // to ask for
    std::function<bool()> isLast;    // no other was asked for since
    Callback<> takeBack;             // if it does not come, it is asked for again. What was asked for later stays
};

// To the given page, or to the next. `record` is asked anew at the answer, when it may be another one.
inline TurnedPage turnPage(Value (*record)(), const char* field, const Value& page = {}) {
    const Value before = record()[field], asked = page ? page : Value(before.integer() + 1);
    record().set(field, asked);
    const auto isLast = [=] { return record()[field] == asked; };
    return {asked, isLast, [=] {
                if (isLast()) record().set(field, before);
            }};
}
